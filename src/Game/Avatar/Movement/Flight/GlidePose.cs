namespace DEZidaz.Avatar;

/// <summary>A figure that lies in the air, with the effects of its wings. It begins with the glide and ends with it.</summary>
public sealed class GlidePose
{
    private const float Dive = .01f;
    private static readonly Vector3 Height = new(0, .7f, 0);

    private readonly SceneObject mRoot;
    private readonly Transform? mBody;
    private readonly List<SceneObject> mEffects = [];
    private readonly bool mOnlyInDives;

    /// <param name="body">The part of the figure that lies down.</param>
    /// <param name="onlyInDives">Whether the effects wait for a dive.</param>
    public GlidePose(SceneObject figure, Transform? body, AvatarController.FxData[] effects, bool onlyInDives)
    {
        mOnlyInDives = onlyInDives;
        mBody = body;
        mRoot = new SceneObject("GlideRoot", figure);
        if (body != null)
        {
            mRoot.Transform.LocalPosition = body.LocalPosition + Height;
            body.Owner.SetParent(mRoot);
        }
        foreach (var effect in effects)
        {
            if (effect._Fx == null || effect._Bone == null)
                continue;
            var copy = effect._Fx.Copy(effect._Bone.Owner);
            copy.Transform.LocalPosition = effect._Offset;
            copy.Active = !onlyInDives;
            mEffects.Add(copy);
        }
    }

    /// <param name="flight">Its pitch counts; the body rolls by itself.</param>
    /// <param name="lean">Degrees that a level glider lies forward.</param>
    public void Show(Flight flight, float lean)
    {
        mRoot.Transform.LocalEuler = new Vector3(flight.Attitude.X + lean, 0, 0);
        if (!mOnlyInDives)
            return;
        foreach (var effect in mEffects)
            effect.Active = flight.Pitch > Dive;
    }

    /// <summary>The body stands again.</summary>
    public void End(SceneObject figure)
    {
        if (mBody != null)
        {
            mBody.Owner.SetParent(figure);
            mBody.LocalPosition = default;
            mBody.LocalRotation = Quaternion.Identity;
        }
        StageObject.Destroy(mRoot);
        foreach (var effect in mEffects)
            StageObject.Destroy(effect);
    }
}
