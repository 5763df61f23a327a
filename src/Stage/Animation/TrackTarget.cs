/*
 * Resolves a property name to a setter once, when Pose binds a clip, so that later samplings only
 * invoke the stored delegate. Find picks the setter by property name and by the components
 * present, and the setters convert the sampled floats to what the target takes.
 */
namespace Zidaz;

/// <summary>Animated property other than position, rotation and scale: a color, an active flag or a numeric member.</summary>
internal sealed class TrackTarget(Action<ReadOnlySpan<float>> set)
{
    public void Set(ReadOnlySpan<float> value) => set(value);

    /// <summary>Returns null and logs an error if the object has no such property.</summary>
    public static TrackTarget? Find(SceneObject target, string property)
    {
        if (property == "active")
            return new TrackTarget(value => target.Active = value[0] > .5f);
        if (property is "color" or "alpha")
        {
            var isColor = property == "color";
            // The order decides which component is animated if there are several: Graphic, then
            // CanvasGroup, which takes only alpha, then Renderer. The setters read the current
            // color on each call, so the part that isn't animated keeps its latest value.
            if (target.Get<Graphic>() is { } graphic)
                return new TrackTarget(value =>
                    graphic.Color = isColor ? ToColor(value, graphic.Color.A) : graphic.Color.WithAlpha(value[0])
                );
            if (target.Get<CanvasGroup>() is { } group && !isColor)
                return new TrackTarget(value => group.Alpha = value[0]);
            if (target.Get<Renderer>() is { } renderer)
                return new TrackTarget(value => Paint(renderer, value, isColor));
        }
        else if (property.Split('.') is [var kind, var name])
        {
            foreach (var component in target.Components)
            {
                // Compares the exact class name, so the name of a base class doesn't match.
                if (component.GetType().Name != kind)
                    continue;
                foreach (var member in SceneMembers.Of(component.GetType()))
                    if (
                        member.Name == name
                        && (member.Type == typeof(float) || member.Type == typeof(int) || member.Type == typeof(bool))
                    )
                        return Number(component, member);
            }
        }
        // Pose caches the null with the clip's other bindings, so this is logged once per binding
        // and not at each sampling.
        Log.Error($"{target.Name} has no {property} for a clip to move.");
        return null;
    }

    private static TrackTarget Number(Component component, SceneMember member)
    {
        if (member.Type == typeof(bool))
            return new TrackTarget(value => member.Set(component, value[0] > .5f));
        // Interpolation yields fractions, so integers are rounded to the nearest, with halves
        // going to the even number: 2.5 becomes 2, 3.5 becomes 4.
        if (member.Type == typeof(int))
            return new TrackTarget(value => member.Set(component, (int)MathF.Round(value[0])));
        return new TrackTarget(value => member.Set(component, value[0]));
    }

    private static void Paint(Renderer renderer, ReadOnlySpan<float> value, bool isColor)
    {
        // The material is fetched for each write, so one that is assigned after binding is still
        // painted.
        if (renderer.Material is { } material)
            material.Color = isColor ? ToColor(value, material.Color.A) : material.Color.WithAlpha(value[0]);
    }

    /// <summary>
    /// A negative fourth number keeps the given alpha: (1, 0, 0, -1) with alpha .4 gives (1, 0, 0,
    /// .4).
    /// </summary>
    private static Color ToColor(ReadOnlySpan<float> value, float alpha) =>
        new(value[0], value[1], value[2], value.Length > 3 && value[3] >= 0 ? value[3] : alpha);
}
