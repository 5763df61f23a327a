namespace Zidaz.Tests;

using DEZidaz;

public class GrFPSTests
{
    [Test]
    public void SlowPicturesCostTheFigureItsShadow()
    {
        Stage.Reset();
        GameDataConfig.XmlLoadEventHandler("", ResourceLoadEvent.COMPLETE, 1, "<GameDataConfig/>", null);
        new SceneObject("FrameRate").Add<GrFPS>();
        var figure = new SceneObject("Figure").Add<MeshRenderer>();
        var spot = new SceneObject("Shadow", figure.Owner).Add<Projector>();
        spot.Owner.Add<ActivateShadow>().pQualitySettingsBasedShadow = true;

        Assert.That(After(9, rate: 10), Is.EqualTo(("Fantastic", true, false)));
        Assert.That(After(2, rate: 10), Is.EqualTo(("Fine", false, true)));
        Assert.That(After(20, rate: 20), Is.EqualTo(("Fine", false, true)), "neither slow nor fast");
        Assert.That(After(13, rate: 60), Is.EqualTo(("Fantastic", true, false)));
        Assert.That((After(60, rate: 10).Quality, GrFPS._IsBelowMinimum), Is.EqualTo(("Fastest", true)));

        (string Quality, bool Shadow, bool Spot) After(float seconds, float rate)
        {
            Quality.PictureRate = rate;
            for (var i = 0; i < seconds * Clock.Rate; i++)
                Stage.Tick();
            return (Quality.Names[Quality.Level], figure.CastsShadow, spot.Enabled);
        }
    }
}
