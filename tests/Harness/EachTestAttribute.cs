namespace Zidaz.Tests;

using NUnit.Framework.Interfaces;
using NUnit.Framework.Internal;

/// <summary>
/// Random things are the same in every run; "SEED=7 dotnet test" tries others, and a failure tells how to repeat it. The log of
/// a test is shown only if it fails.
/// </summary>
[AttributeUsage(AttributeTargets.Assembly)]
internal sealed class EachTestAttribute : Attribute, ITestAction
{
    private static readonly int Seed = int.Parse(Environment.GetEnvironmentVariable("SEED") ?? "1");

    public ActionTargets Targets => ActionTargets.Test;

    public void BeforeTest(ITest test)
    {
        Chance.FirstSeed = Seed;
        Chance.Reset();
        Log.Transcript = TestContext.Out;
    }

    public void AfterTest(ITest test)
    {
        var result = TestExecutionContext.CurrentContext.CurrentResult;
        if (result.ResultState.Status == TestStatus.Failed)
            result.SetResult(result.ResultState, $"{result.Message}\nSEED={Seed} repeats it.", result.StackTrace);
    }
}
