namespace Zidaz;

/// <summary>Hands out copies of one object and takes them back, so that what comes and goes often isn't made anew each time.</summary>
public class ObjectPool : Component
{
    private readonly Stack<SceneObject> mResting = [];

    /// <summary>What it hands out copies of.</summary>
    public SceneObject? Original { get; set; }

    public SceneObject Spawn(Vector3 position, Quaternion rotation)
    {
        while (mResting.TryPop(out var resting))
        {
            // It may have gone with its scene meanwhile.
            if (resting == null)
                continue;
            resting.Transform.Position = position;
            resting.Transform.Rotation = rotation;
            resting.Active = true;
            return resting;
        }
        return Original!.Copy(position, rotation);
    }

    /// <summary>Takes an object back; it rests, switched off, until it is needed again.</summary>
    public void Despawn(SceneObject spawned)
    {
        if (spawned == null || mResting.Contains(spawned))
            return;
        spawned.Active = false;
        mResting.Push(spawned);
    }
}
