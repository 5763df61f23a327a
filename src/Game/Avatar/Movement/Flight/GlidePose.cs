namespace DEZidaz.Avatar;

/// <summary>Pose of a gliding figure, which lies in the air, and the effects of its wings. Created for one glide.</summary>
public sealed class GlidePose
{
    private const float Dive = .01f;
    private static readonly Vector3 Height = new(0, .7f, 0);

    private readonly SceneObject mRoot;
    private readonly Transform? mBody;
    private readonly List<SceneObject> mEffects = [];
    private readonly bool mOnlyInDives;

    /// <param name="body">Part of the figure that lies down.</param>
    /// <param name="onlyInDives">Shows the effects only in dives.</param>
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

    /// <param name="flight">Flight whose pitch is applied; the body rolls by itself.</param>
    /// <param name="lean">Forward tilt of a level glide in degrees.</param>
    public void Show(Flight flight, float lean)
    {
        mRoot.Transform.LocalEuler = new Vector3(flight.Attitude.X + lean, 0, 0);
        if (!mOnlyInDives)
            return;
        foreach (var effect in mEffects)
            effect.Active = flight.Pitch > Dive;
    }

    /// <summary>Ends the pose, so that the body stands upright again.</summary>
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
