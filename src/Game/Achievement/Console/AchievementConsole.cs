namespace DEZidaz;

using System.Globalization;

/// <summary>The command with which developers push a task on, to see its trophy.</summary>
public class AchievementConsole() : ConsoleCommands(new AchievementCheat())
{
    public class AchievementCheat() : ZVConsole.Command("Achievement")
    {
        public override string Help() => "Achievement | [Unlock Usage] : Achievement Unlock [AchievementID] [Count]";

        public override List<string>? GetPrompts(string[] inArguments) => inArguments is [""] ? ["Unlock"] : null;

        public override void Execute(string[] inArguments)
        {
            if (!string.Equals(inArguments.FirstOrDefault(), "Unlock", StringComparison.OrdinalIgnoreCase))
                return;
            if (!int.TryParse(inArguments.ElementAtOrDefault(1), CultureInfo.InvariantCulture, out var task))
                WriteLine("Achievement ID Incorrect!");
            else if (!int.TryParse(inArguments.ElementAtOrDefault(2), CultureInfo.InvariantCulture, out var count))
                WriteLine("Count Incorrect!");
            else
                AchievementService.SetUserAchievementTask([new AchievementTask(task, points: count)], OnReply, task);
        }

        private static void OnReply(
            string type,
            ServiceEvent serviceEvent,
            float progress,
            object? reply,
            object? userData
        )
        {
            if (serviceEvent is not (ServiceEvent.COMPLETE or ServiceEvent.ERROR))
                return;
            var success =
                reply is ArrayOfAchievementTaskSetResponse { AchievementTaskSetResponse: [{ Success: true }, ..] };
            WriteLine($"{userData} Success = {success}");
            if (Stage.FindFirst<AchievementManager>() != null)
                AchievementManager.RefreshRewards(true);
        }
    }
}
