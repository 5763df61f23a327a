namespace DEZidaz;

using System.Globalization;

/// <summary>Console command that makes the brush of an open painting studio finer or faster.</summary>
public class ArtStudioConsole() : ConsoleCommands(new SetSkipDrawCount())
{
    public class SetSkipDrawCount() : ZVConsole.Command("SetSkipDraws")
    {
        public override string Help() => "Set value of how many pixels to skip before drawing";

        public override void Execute(string[] inArguments)
        {
            if (!int.TryParse(inArguments.FirstOrDefault(), CultureInfo.InvariantCulture, out var count))
                return;
            if (Stage.FindAll<UI>().OfType<IArtStudio>().FirstOrDefault() is { } studio)
                studio._SkipDraws = count;
        }
    }
}
