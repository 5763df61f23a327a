namespace DEZidaz;

using System.Globalization;
using DEZidaz.Content;

/// <summary>Console commands for the maps: unlock lessons, load another map, replay films, and change the avatar's speed.</summary>
public class MapConsole() : ConsoleCommands(new UnlockDots(), new AvatarSpeed(), new MapCheats(), new CutsceneCheats())
{
    private static int ReadNumber(string? text) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;

    private static List<string>? OfferFirst(string[] typed, params string[] prompts) =>
        typed is [""] ? [.. prompts] : null;

    public class UnlockDots() : ZVConsole.Command("UnlockDots")
    {
        public override string Help() => "Unlock all dots on the map: ";

        public override void Execute(string[] inArguments)
        {
            if (!UserProductMap.pIsReady)
            {
                WriteLine("ERROR: Map isn't ready.");
                return;
            }
            if (Stage.FindFirst<Map>() is not { } map)
                return;
            map.UnlockAllDots();
            if (map._NextMapSignBoard != null)
                map._NextMapSignBoard._Active = true;
        }
    }

    public class AvatarSpeed() : ZVConsole.Command("AVSP")
    {
        public override string Help() => "Change the speed of avatar in map.";

        public override void Execute(string[] inArguments)
        {
            if (AvAvatar.pObject == null || AvAvatar.pObject.Get<PathFollower>() is not { } follower)
                return;
            if (!float.TryParse(inArguments.FirstOrDefault(), CultureInfo.InvariantCulture, out var speed))
            {
                WriteLine("Invalid Argument, please pass an integer to set AvatarSpeed");
                return;
            }
            follower.Speed = MathF.Abs(speed);
            WriteLine("Avatar Speed is now set to :" + follower.Speed.ToString(CultureInfo.InvariantCulture));
        }
    }

    public class MapCheats() : ZVConsole.Command("Map")
    {
        private readonly GameUnlocker mUnlocker = new();

        public override string Help() => "Map";

        public override List<string>? GetPrompts(string[] inArguments) =>
            OfferFirst(inArguments, "DotInfo", "Unlock", "Load");

        public override void Execute(string[] inArguments)
        {
            var wish = inArguments.FirstOrDefault()?.ToLowerInvariant();
            if (wish == "dotinfo")
                SwitchInfo();
            else if (wish == "unlock" && Map.pCurrentMap is { } map)
                mUnlocker.Unlock(map, inArguments.Length < 2 ? 1 : ReadNumber(inArguments[1]));
            else if (wish == "load" && inArguments.Length < 2)
                WriteLine("Invalid Argument, please pass the map index");
            else if (wish == "load")
                Load(ReadNumber(inArguments[1]));
        }

        private static void SwitchInfo()
        {
            Dot.pShowDotInfo = !Dot.pShowDotInfo;
            if (Stage.FindFirst<Map>() is { } map)
                map.RegerateDotsOnMap();
            WriteLine("Show Dot Info :" + Dot.pShowDotInfo);
        }

        private static void Load(int number)
        {
            var maps = UserProductMap.pProductMapData?.SubGroup;
            if (maps is not { Count: > 0 })
            {
                WriteLine("Map data not available");
            }
            else if (number < 1 || number > maps.Count)
            {
                WriteLine($"Map : {number} not available! Try from 1 to {maps.Count}");
            }
            else
            {
                Map.pMapCompletionCheckStartIndex = number - 1;
                Map.LoadMap(maps[number - 1]);
            }
        }
    }

    public class CutsceneCheats() : ZVConsole.Command("Cutscene")
    {
        public override string Help() => "Cutscene";

        public override List<string>? GetPrompts(string[] inArguments) => OfferFirst(inArguments, "repeat");

        public override void Execute(string[] inArguments)
        {
            if (!string.Equals(inArguments.FirstOrDefault(), "repeat", StringComparison.OrdinalIgnoreCase))
                return;
            var repeats = ReadNumber(inArguments.ElementAtOrDefault(1)) != 0;
            if (Stage.FindFirst<Map>() is { } map)
                map._ReplayTriggeredCutscenes = repeats;
            WriteLine("Replay Triggered Cutscenes :" + repeats);
        }
    }
}
