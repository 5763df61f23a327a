namespace Zidaz.Tests;

using DEZidaz;

public class BelongingTests
{
    [Test]
    public void WhatAFeatureAddsIsLoadedAwaitedAndForgotten()
    {
        var isThere = false;
        var own = new Belonging("Own", () => isThere = true, () => isThere, () => isThere = false);
        Belonging.All.Add(own);
        try
        {
            // The village doesn't open before the data is loaded.
            using var game = HeadlessGame.Start("MainMenuZVQ");
            GameUtilities.Logout(true);
            Assert.That(isThere, Is.False);
        }
        finally
        {
            Belonging.All.Remove(own);
        }
    }
}
