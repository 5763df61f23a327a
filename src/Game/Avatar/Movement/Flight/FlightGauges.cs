namespace DEZidaz.Avatar;

/// <summary>Shows flight data in the developers' view.</summary>
internal static class FlightGauges
{
    private static readonly Rect First = new(0, 300, 300, 100);
    private const float Spacing = 20;

    public static void Show(Flight flight, Vector3 velocity)
    {
        if (flight.Data is not { } data)
            return;
        string[] lines =
        [
            $"Current Flight Speed:: {flight.Speed}",
            $"Max Speed:: {data._Speed.Max}",
            $"Min Speed:: {data._Speed.Min}",
            $"Acceleration:: {data._Acceleration}",
            $"Speed Damp Rate:: {data._SpeedDampRate}",
            $"Actual Velocity:: {velocity}",
            $"Current Pitch:: {flight.Pitch}",
            $"Gliding Max Up Pitch:: {data._GlidingMaxUpPitch}",
            $"Gliding Max Down Pitch:: {data._GlidingMaxDownPitch}",
            $"Flying Max Up Pitch:: {data._FlyingMaxUpPitch}",
            $"Flying Max Down Pitch:: {data._FlyingMaxDownPitch}",
        ];
        for (var i = 0; i < lines.Length; i++)
            DeveloperView.Label(lines[i], new Rect(First.X, First.Y + Spacing * i, First.Width, First.Height));
    }
}
