namespace Zidaz.Tests;

using DEZidaz;
using ZVQMiniGames.SoundBox.Alphabet;

/// <summary>The game from its first start, as a family plays it: each start goes on with the same folder.</summary>
public class PlayTests
{
    private HeadlessGame mGame = null!;

    [Test]
    public void AFamilyComesToStay()
    {
        var folder = Directory.CreateTempSubdirectory("family").FullName;
        Start(folder, () =>
        {
            mGame.Tap("EnterName/Panel/Name");
            mGame.Type("Lina");
            mGame.Tap("EnterName/Panel/Agree");
            mGame.Tap("EnterName/Panel/Start");
            mGame.SkipTheOpening();
            mGame.Tap("PfUIFUEHello/Go");
            mGame.TellWhatTheChildLikes();
            EnterTheSoundBox();
            PlayARound();
            mGame.Tap("BtnNext");
        });
        var child = "";
        Start(folder, () =>
        {
            EnterTheSoundBox();
            child = UserInfo.pInstance!.UserID!;
            mGame.Tap("BtnBack");
            AwaitTheVillage();
            mGame.Tap("SignParents");
            Answer();
            mGame.RunUntil(
                () => Stage.Scene.Name == "ParentCenter" && !ResourceManager.pLevelLoading,
                "the parents' room"
            );
            mGame.Tap("Tabs/Column/Account");
            mGame.Tap("AccountTabs/TabRow/Parent");
            mGame.Tap("BtnRegister");
            mGame.Tap("Account/RegisterTab");
            Register();
            PlayWithAnAccount(child);
        });
        Start(folder, () => PlayWithAnAccount(child));
    }

    private void Start(string folder, Action play)
    {
        using (mGame = HeadlessGame.Start(folder: folder))
        {
            play();
            AwaitTheVillage();
        }
    }

    private void PlayWithAnAccount(string child)
    {
        mGame.RunUntil(() => Stage.FindFirst<UIChildLogin>() is { pVisibleInHierarchy: true }, "the children's page");
        mGame.Run(.3f);
        mGame.Tap("ChildrenPage/Play");
        EnterTheSoundBox();
        Assert.That((UserInfo.pInstance!.UserID, UserInfo.pInstance.Username), Is.EqualTo((child, "Lina")));
        PlayARound();
        mGame.Tap("BtnNext");
    }

    private void AwaitTheVillage() =>
        mGame.RunUntil(() => Stage.Scene.Name == "MainMenuZVQ" && !ResourceManager.pLevelLoadingScreen, "the village");

    private void EnterTheSoundBox()
    {
        AwaitTheVillage();
        // He strolls past the doors.
        Stage.Find("Bruno")!.Active = false;
        mGame.Tap("SignAlphabet");
        mGame.RunUntil(
            () => Stage.Scene.Name == "AlphabetSoundBox" && !ResourceManager.pLevelLoadingScreen,
            "the sound box"
        );
    }

    private void PlayARound()
    {
        var main = Stage.FindFirst<UIMain>()!;
        for (var question = 0; question < 5; question++)
            AlphabetSoundBoxTests.Ask(mGame, main, question, wrong: 0);
        mGame.RunUntil(() => main._UIRewardDB.Owner.Active, "the star");
        mGame.Run(2);
        Shots.Save("play-star");
    }

    private void Answer()
    {
        mGame.RunUntil(() => Stage.FindFirst<UIAgeGate>() != null, "the grown-ups' question");
        mGame.Run(.5f);
        foreach (var digit in $"{Stage.FindFirst<UIAgeGate>()!.m_ArithmeticOperation!.pAnswer}")
            mGame.Tap($"PfUIAgeGate/Keys/{digit}");
        Shots.Save("play-gate");
        mGame.Tap("PfUIAgeGate/Submit");
    }

    private void Register()
    {
        foreach (var (field, text) in new[] { ("Email", "ann@example.com"), ("Password", "sunshine") })
        {
            mGame.Tap($"RegisterPage/Panel/{field}");
            mGame.Type(text);
        }
        foreach (
            var (menu, item) in new[]
            {
                ("Year", $"YearItem_{DateTime.Today.Year - 4}"),
                ("Month", "MonthItem_March"),
                ("Day", "DayItem_3"),
            }
        )
        {
            mGame.Tap($"RegisterPage/Panel/Birthday/{menu}/Display");
            mGame.Run(.3f);
            mGame.Tap($"RegisterPage/Panel/Birthday/{menu}/List/Viewport/Content/{item}");
        }
        mGame.Tap("RegisterPage/Panel/Agree");
        mGame.Tap("RegisterPage/Panel/Create");
    }
}
