namespace DEZidaz;

using System.Collections;

/// <summary>A game was won, but nobody could say what it pays, such as on a full disk: the child gets its coins as soon as there is an answer.</summary>
internal static class LatePayout
{
    private const float AskAgain = 10;

    /// <param name="inAmountOf">What the child gets of what the game pays.</param>
    public static void Ask(string inModuleName, int inScore, Func<int, int> inAmountOf) =>
        RoutineRunner.RunRoutine(Later(inModuleName, inScore, inAmountOf, UserInfo.pInstance?.UserID));

    private static IEnumerator Later(string module, int score, Func<int, int> amountOf, string? child)
    {
        // Another child's turn changes nothing: it waits for the one that has won.
        do yield return Wait.RealSeconds(AskAgain);
        while (child != UserInfo.pInstance?.UserID || !Money.pIsReady);
        AchievementService.GetPayout(module, score, (_, serviceEvent, _, paid, _) =>
        {
            if (serviceEvent is not (ServiceEvent.COMPLETE or ServiceEvent.ERROR)) return;
            if (paid is int coins && child == UserInfo.pInstance?.UserID) Money.AddMoney(amountOf(coins), true);
            else RoutineRunner.RunRoutine(Later(module, score, amountOf, child));
        }, null);
    }
}
