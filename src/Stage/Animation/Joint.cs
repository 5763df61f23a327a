namespace Zidaz;

/// <summary>Animated object (a joint of the skeleton), with its rest pose.</summary>
internal sealed class Joint(Transform target)
{
    public readonly Transform Target = target;
    public (Vector3 At, Quaternion Turn, Vector3 Size) Rest = Read(target);
    public (Vector3 At, Quaternion Turn, Vector3 Size) Now;
    public (Vector3 At, Quaternion Turn, Vector3 Size) Before = Read(target);

    /// <summary>True for the player's own object. Clips that don't animate it leave it alone, because code may have moved it.</summary>
    public bool IsRoot;
    public bool Moves;

    /// <summary>True if clips move the object in steps without interpolation, like open and closed eyes that alternate. Fades do the same.</summary>
    public bool Jumps;

    public static (Vector3, Quaternion, Vector3) Read(Transform target) =>
        (
            target is RectTransform rect ? rect.AnchoredPosition3D : target.LocalPosition,
            target.LocalRotation,
            target.LocalScale
        );

    public void Write()
    {
        if (!Moves || Target == null)
            return;
        if (Target is RectTransform rect)
            rect.AnchoredPosition3D = Now.At;
        else
            Target.LocalPosition = Now.At;
        Target.LocalRotation = Now.Turn;
        Target.LocalScale = Now.Size;
    }

    public (Vector3, Quaternion, Vector3) Blend(
        (Vector3 At, Quaternion Turn, Vector3 Size) a,
        (Vector3 At, Quaternion Turn, Vector3 Size) b,
        float fraction
    ) =>
        Jumps
            ? fraction < .5f
                ? a
                : b
            : (
                Vector3.Lerp(a.At, b.At, fraction),
                Quaternion.Slerp(a.Turn, b.Turn, fraction),
                Vector3.Lerp(a.Size, b.Size, fraction)
            );
}
