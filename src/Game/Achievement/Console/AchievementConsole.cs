/*
 * Adds an "Achievement" console command that reports steps for an achievement to the server and
 * prints the outcome. Execute checks the arguments and sends one request; Report runs when the
 * reply arrives.
 */
namespace DEZidaz;

using System.Globalization;

/// <summary>Developer console command that advances an achievement, so that its trophy can be tried out.</summary>
public class AchievementConsole() : ConsoleCommands(new AchievementCheat())
{
    /// <summary>Adds steps to an achievement.</summary>
    public class AchievementCheat() : ZVConsole.Command("Achievement")
    {
        public override string Help() => "Achievement | [Unlock Usage] : Achievement Unlock [AchievementID] [Count]";

        /// <summary>
        /// Suggests "Unlock" only while the sole argument is still empty; otherwise there are no
        /// prompts.
        /// </summary>
        public override List<string>? GetPrompts(string[] inArguments) => inArguments is [""] ? ["Unlock"] : null;

        public override void Execute(string[] inArguments)
        {
            if (!string.Equals(inArguments.FirstOrDefault(), "Unlock", StringComparison.OrdinalIgnoreCase))
                return;
            // A missing argument is null here and fails to parse like a malformed one.
            // "Achievement Unlock 12 3" sends task 12 with 3 points.
            if (!int.TryParse(inArguments.ElementAtOrDefault(1), CultureInfo.InvariantCulture, out var task))
                WriteLine("Achievement ID Incorrect!");
            else if (!int.TryParse(inArguments.ElementAtOrDefault(2), CultureInfo.InvariantCulture, out var count))
                WriteLine("Count Incorrect!");
            else
                AchievementService.SetUserAchievementTask(
                    [new AchievementTask(task, points: count)],
                    Reply<ArrayOfAchievementTaskSetResponse>.Then(reply => Report(task, reply)),
                    null
                );
        }

        private static void Report(int task, ArrayOfAchievementTaskSetResponse? reply)
        {
            // Only the first entry decides; a null reply or an empty list counts as failure.
            var success = reply is { AchievementTaskSetResponse: [{ Success: true }, ..] };
            WriteLine($"{task} Success = {success}");
            // Refreshes even after a failure, but only if the stage has a manager.
            if (Stage.FindFirst<AchievementManager>() != null)
                AchievementManager.RefreshRewards(true);
        }
    }
}
