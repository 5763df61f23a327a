namespace Zidaz.Tests;

using NUnit.Framework.Interfaces;
using NUnit.Framework.Internal;

/// <summary>
/// Runs before and after each test. Seeds the random numbers, so that every run is the same; "SEED=7 dotnet test" tries others, and a
/// failure names its seed. Shows a test's log only if it fails, and deletes its temporary files.
/// </summary>
[AttributeUsage(AttributeTargets.Assembly)]
internal sealed class EachTestAttribute : Attribute, ITestAction
{
    private static readonly int Seed = int.Parse(Environment.GetEnvironmentVariable("SEED") ?? "1");
    private static readonly string FolderForFiles = OperatingSystem.IsWindows() ? "TMP" : "TMPDIR";

    private string? mUsualFolder;
    private string mFolder = "";

    public ActionTargets Targets => ActionTargets.Test;

    public void BeforeTest(ITest test)
    {
        Chance.FirstSeed = Seed;
        Chance.Reset();
        Log.Transcript = TestContext.Out;
        mUsualFolder = Environment.GetEnvironmentVariable(FolderForFiles);
        mFolder = Directory.CreateTempSubdirectory("zidaz-test-").FullName;
        Environment.SetEnvironmentVariable(FolderForFiles, mFolder);
    }

    public void AfterTest(ITest test)
    {
        Environment.SetEnvironmentVariable(FolderForFiles, mUsualFolder);
        try
        {
            Directory.Delete(mFolder, true);
        }
        catch (IOException e)
        {
            TestContext.Out.WriteLine(e.Message);
        }
        var result = TestExecutionContext.CurrentContext.CurrentResult;
        if (result.ResultState.Status == TestStatus.Failed)
            result.SetResult(result.ResultState, $"{result.Message}\nSEED={Seed} repeats it.", result.StackTrace);
    }
}
