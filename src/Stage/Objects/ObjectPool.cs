namespace Zidaz;

/// <summary>Object pool: reuses copies of one object instead of creating and destroying them each time.</summary>
public class ObjectPool : Component
{
    private readonly Stack<SceneObject> mResting = [];

    /// <summary>The object that is copied when the pool is empty.</summary>
    public SceneObject? Original { get; set; }

    /// <summary>Takes an object from the pool, or copies the original if the pool is empty.</summary>
    public SceneObject Spawn(Vector3 position, Quaternion rotation)
    {
        while (mResting.TryPop(out var resting))
        {
            // A pooled object may have been destroyed with its scene.
            if (resting == null)
                continue;
            resting.Transform.Position = position;
            resting.Transform.Rotation = rotation;
            resting.Active = true;
            return resting;
        }
        return Original!.Copy(position, rotation);
    }

    /// <summary>Returns an object to the pool, where it stays deactivated until it is reused.</summary>
    public void Despawn(SceneObject spawned)
    {
        if (spawned == null || mResting.Contains(spawned))
            return;
        spawned.Active = false;
        mResting.Push(spawned);
    }
}
