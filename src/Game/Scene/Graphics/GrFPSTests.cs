namespace Zidaz.Tests;

using DEZidaz;
using static Finger;

public class GrFPSTests
{
    [Test]
    public void SlowPicturesCostTheFigureItsShadow()
    {
        Stage.Reset();
        GameDataConfig.XmlLoadEventHandler("<GameDataConfig/>");
        new SceneObject("FrameRate").Add<GrFPS>();
        var figure = new SceneObject("Figure").Add<MeshRenderer>();
        var spot = new SceneObject("Shadow", figure.Owner).Add<Projector>();
        spot.Owner.Add<ActivateShadow>().pQualitySettingsBasedShadow = true;

        using (Assert.EnterMultipleScope())
        {
            Assert.That(After(9, rate: 10), Is.EqualTo("Fantastic, shadow"));
            Assert.That(After(2, rate: 10), Is.EqualTo("Fine, spot"));
            Assert.That(After(20, rate: 20), Is.EqualTo("Fine, spot"), "neither slow nor fast");
            Assert.That(After(13, rate: 60), Is.EqualTo("Fantastic, shadow"));
            Assert.That(After(60, rate: 10), Is.EqualTo("Fastest, spot"));
            Assert.That(GrFPS._IsBelowMinimum);
        }

        string After(float seconds, float rate)
        {
            Quality.PictureRate = rate;
            Run(seconds);
            return $"{Quality.Names[Quality.Level]}{(figure.CastsShadow ? ", shadow" : "")}{(spot.Enabled ? ", spot" : "")}";
        }
    }
}
