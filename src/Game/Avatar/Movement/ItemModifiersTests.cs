namespace Zidaz.Tests;

using DEZidaz;

public class ItemModifiersTests
{
    [Test]
    public void ItemsAddShares()
    {
        var modifiers = new ItemModifiers();
        modifiers.Add("Swift", "_Speed");
        modifiers.Add("Agile", "_YawTurnRate");
        modifiers.Add("Lucky", "_Luck");
        var data = new AvatarFlyingData { _Speed = new MinMax(4, 16), _YawTurnRate = 10 };
        modifiers.Apply(
            data,
            [("Agile", "0.1"), ("Agile", "0.2"), ("Agile", "much"), ("Swift", "0.25"), ("Lucky", "1"), ("Red", "1")]
        );
        using (Assert.EnterMultipleScope())
        {
            Assert.That(data._YawTurnRate, Is.EqualTo(13f));
            Assert.That(data._Speed.Min, Is.EqualTo(5f));
            Assert.That(data._Speed.Max, Is.EqualTo(20f));
        }
    }
}
