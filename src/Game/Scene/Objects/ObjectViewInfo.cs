/*
 * Writes a stored placement to a transform, then applies the parameters in array order if an
 * animator is set.
 */
namespace DEZidaz;

/// <summary>View of an object: its placement and animator parameters.</summary>
[SceneRecord]
public class ObjectViewInfo
{
    public string _Name = "";
    public Vector3 _Offset;
    public Vector3 _Rotation;
    public Vector3 _Scale = Vector3.One;
    public AnimatorInfo[] _AnimatorInfo = [];
    public Animator? _Animator;

    /// <summary>
    /// Values are relative to the parent and replace the old ones, so repeating a view doesn't
    /// shift the object further.
    /// </summary>
    public void ApplyViewInfo(Transform t)
    {
        t.LocalPosition = _Offset;
        t.LocalEuler = _Rotation;
        t.LocalScale = _Scale;
        if (_Animator == null)
            return;
        foreach (var info in _AnimatorInfo)
            _Animator.Apply(info);
    }
}
