namespace Zidaz.Tests;

public class ObjectPoolTests
{
    [Test]
    public void WhatComesBackIsHandedOutAgain()
    {
        Stage.Reset();
        var pool = new SceneObject("Pool").Add<ObjectPool>();
        pool.Original = new SceneObject("Leaf");
        var first = pool.Spawn(default, Quaternion.Identity);
        var second = pool.Spawn(default, Quaternion.Identity);
        pool.Despawn(first);
        pool.Despawn(first);
        using (Assert.EnterMultipleScope())
        {
            Assert.That(first.IsActive, Is.False);
            Assert.That(pool.Spawn(Vector3.One, Quaternion.Identity), Is.SameAs(first));
            Assert.That((first.IsActive, first.Transform.Position), Is.EqualTo((true, Vector3.One)));
            Assert.That(
                pool.Spawn(default, Quaternion.Identity),
                Is.Not.SameAs(first).And.Not.SameAs(second),
                "given back twice, it still goes to one only"
            );
        }
        pool.Despawn(second);
        StageObject.Destroy(second);
        Stage.Tick();
        Assert.That(pool.Spawn(default, Quaternion.Identity).IsActive, Is.True, "destroyed meanwhile");
    }
}
