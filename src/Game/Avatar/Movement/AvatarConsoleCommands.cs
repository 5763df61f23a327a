namespace DEZidaz.Avatar;

using System.Globalization;

/// <summary>Commands of the developers' console for the child's avatar.</summary>
public class AvatarConsoleCommands()
    : ConsoleCommands(
        new ShowUserID(),
        new TeleportAvatarToObject(),
        new TeleportAvatarToPosition(),
        new GetAvatarPosition(),
        new SaveAvatarData(),
        new ClearAvatarParts(),
        new JoystickSetup(),
        new GetFlySpeedData(),
        new AvatarState()
    )
{
    private const string NoAvatar = "ERROR: Avatar not found";

    private static string Show(Vector3 place) =>
        string.Create(CultureInfo.InvariantCulture, $"({place.X:F1}, {place.Y:F1}, {place.Z:F1})");

    private static float Read(string? text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;

    public class ShowUserID() : ZVConsole.Command("UserID")
    {
        public override void Execute(string[] inArguments)
        {
            if (UserInfo.pInstance?.UserID is not { } id)
                return;
            WriteLine(id);
            Log.Info(id);
        }
    }

    public class TeleportAvatarToObject() : ZVConsole.Command("Teleport Avatar Object")
    {
        public override string Help() => "Teleport Avatar Object <object name> [<distance>]";

        public override void Execute(string[] inArguments)
        {
            if (inArguments.Length == 0)
                WriteLine("ERROR: No agruments");
            else if (AvAvatar.pObject == null)
                WriteLine(NoAvatar);
            else if (Stage.Find(inArguments[0]) is not { } goal)
                WriteLine("ERROR: Can't find " + inArguments[0]);
            else
                Teleport(goal, Read(inArguments.ElementAtOrDefault(1)));
        }

        private static void Teleport(SceneObject goal, float distance)
        {
            if (!Utilities.FindPosNextToObject(out var place, goal, distance))
            {
                WriteLine("ERROR: Can't find valid position near " + goal.Name);
                return;
            }
            AvAvatar.TeleportTo(place);
            AvAvatar.pObject!.Transform.LookAt(goal.Transform.Position);
            WriteLine("Avatar teleported to " + Show(place));
        }
    }

    public class TeleportAvatarToPosition() : ZVConsole.Command("Teleport Avatar Position")
    {
        public override string Help() => "Teleport Avatar Position <float>,<float>,<float>";

        public override void Execute(string[] inArguments)
        {
            if (inArguments.Length == 0)
                WriteLine("ERROR: No agruments");
            else if (AvAvatar.pObject == null)
                WriteLine(NoAvatar);
            else if (inArguments[0].Split(',') is not [var x, var y, var z])
                WriteLine("ERROR: Position must be defined as <float>,<float>,<float> with no spaces");
            else
                Teleport(new Vector3(Read(x), Read(y), Read(z)));
        }

        private static void Teleport(Vector3 place)
        {
            AvAvatar.TeleportTo(place);
            WriteLine("Avatar teleported to " + Show(place));
        }
    }

    public class GetAvatarPosition() : ZVConsole.Command("Get Avatar Position")
    {
        public override void Execute(string[] inArguments) =>
            WriteLine(AvAvatar.pObject == null ? NoAvatar : "Avatar position " + Show(AvAvatar.GetPosition()));
    }

    public class SaveAvatarData() : ZVConsole.Command("Save Avatar Data")
    {
        public override void Execute(string[] inArguments)
        {
            AvatarData.Save();
            WriteLine("Save avatar data request posted.");
        }
    }

    public class ClearAvatarParts() : ZVConsole.Command("Clear Avatar Parts")
    {
        public override void Execute(string[] inArguments)
        {
            AvatarData.Clear();
            WriteLine("Avatar parts cleared");
        }
    }

    public class JoystickSetup() : ZVConsole.Command("joyaim")
    {
        public override string Help() => "joyaim <on/off>";

        public override void Execute(string[] inArguments)
        {
            if (inArguments is not [("on" or "off") and var wish, ..])
                return;
            AvatarController.mAimControlMode = wish == "on";
            WriteLine(wish == "on" ? "joyaim ON" : "joyaim OFF");
        }
    }

    public class GetFlySpeedData() : ZVConsole.Command("Speed Data")
    {
        public override string Help() => "Speed Data <on/off>";

        public override void Execute(string[] inArguments)
        {
            if (inArguments.Length == 0)
                WriteLine("Error in command. Try help.");
            else if (AvAvatar.pObject == null)
                WriteLine("Error in getting Avatar Object");
            else if (AvAvatar.pObject.Get<AvatarController>() is not { } controller)
                WriteLine("Error in getting Avatar Controller");
            else if (inArguments[0] is "on" or "off")
                Switch(controller, inArguments[0] == "on");
        }

        private static void Switch(AvatarController controller, bool on)
        {
            controller.mDisplayFlyingData = on;
            WriteLine(on ? "Wyrmling Speed Data Display ON" : "Wyrmling Speed Data Display OFF");
        }
    }

    public class AvatarState() : ZVConsole.Command("Avatarstate")
    {
        public override void Execute(string[] inArguments)
        {
            WriteLine($"Current State {AvAvatar.pState} SubState {AvAvatar.pSubState}");
            WriteLine($"Old State {AvAvatar.pPrevState}");
        }
    }
}
