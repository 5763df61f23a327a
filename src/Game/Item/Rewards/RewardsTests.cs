namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Avatar;
using DEZidaz.Currency;
using DEZidaz.Item;
using DEZidaz.Store;

/// <summary>Tests of what happens at the end of a mini-game.</summary>
public class RewardsTests
{
    private HeadlessGame mGame = null!;
    private string mFolder = null!;

    [SetUp]
    public void Begin()
    {
        mFolder = Directory.CreateTempSubdirectory("rewards").FullName;
        mGame = HeadlessGame.Start("AlphabetSoundBox", mFolder);
        mGame.RunUntil(() => Money.pIsReady && !ResourceManager.pLevelLoadingScreen, "the game");
    }

    [TearDown]
    public void End() => mGame.Dispose();

    [Test]
    public void AWonGamePaysLaterIfNobodyAnswers()
    {
        var dialog = Stage.FindFirst<ZVQMiniGames.SoundBox.Alphabet.UIMain>()!._UIRewardDB;
        mGame.StopServer();
        dialog.Show(8, () => { }, () => { }, true);
        mGame.Run(3);
        Assert.That(Money.pGameCurrency, Is.Zero);
        mGame.RestartServer();
        mGame.RunUntil(() => Money.pGameCurrency == 5, "what was won");
    }

    [Test]
    public void AWonGamePaysAndLeadsOn()
    {
        var dialog = Stage.FindFirst<ZVQMiniGames.SoundBox.Alphabet.UIMain>()!._UIRewardDB;
        var nexts = 0;
        dialog.Show(8, () => { }, () => nexts++, true);
        mGame.RunUntil(() => dialog._TxtTotalTickets!.pText is not "0", "the first coin");
        Shots.Save("reward-coins");
        mGame.RunUntil(() => dialog._TxtTotalTickets!.pText == "5", "all coins in the purse");
        Money.AddMoney(30, false);
        mGame.Tap("BtnShop");
        mGame.RunUntil(() => Stage.Find("PfUiStores/Shop/Goods/Dear") is { ChildCount: 4 }, "the prizes");
        mGame.Run(1);
        Shots.Save("reward-prizes");
        mGame.Tap($"PfUiStores/Shop/Goods/Cheap/{Stage.Find("PfUiStores/Shop/Goods/Cheap")!.Children[1].Name}");
        mGame.Run(1);
        Shots.Save("reward-prize");
        var buy = Finger.Place("PfUiStores/Shop/Preview/BtnBuy") + new Vector2(0, 20);
        mGame.Tap(buy);
        mGame.Tap(buy);
        mGame.RunUntil(() => Money.pGameCurrency == 5, "the price");
        mGame.Run(1);
        Shots.Save("reward-bought");
        Assert.That(Stage.FindFirst<UIStoreSyncPopUp>()!.pVisible, "the second tap of a double one doesn't close it");
        var ok = Finger.Place("PfUiStores/Shop/Sync/Panel/BtnOk");
        mGame.Tap(ok);
        mGame.Tap(ok);
        mGame.Tap("PfUiStores/Shop/BtnBack");
        mGame.RunUntil(() => Stage.FindFirst<UIStore>() == null, "the way back");
        mGame.Tap("BtnNext");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(nexts, Is.EqualTo(1));
            Assert.That(dialog.Owner.Active, Is.False);
            Assert.That(Money.pGameCurrency, Is.EqualTo(5));
        }

        // A child that doesn't wait for the animation gets the coins, too.
        dialog.Show(8, () => { }, () => nexts++, true);
        mGame.Run(.1f);
        mGame.Tap("BtnNext");
        mGame.RunUntil(() => Money.pGameCurrency == 10, "as many coins for the same game");
        mGame.Dispose();
        mGame = HeadlessGame.Start("AlphabetSoundBox", mFolder);
        mGame.RunUntil(() => Money.pIsReady, "the purse of tomorrow");
        Assert.That(Money.pGameCurrency, Is.EqualTo(10));
    }

    [Test]
    public void TheWinnerDancesInWhatTheChildHasJustBought()
    {
        const int BlueCap = 1502;
        mGame.RunUntil(() => AvatarData.pIsReady, "the child's look");
        var dialog = Stage.FindFirst<ZVQMiniGames.SoundBox.Alphabet.UIMain>()!._UIRewardDB;
        dialog.Show(8, () => { }, () => { }, true);
        SceneObject? Cap(SceneObject winner) => AvatarData.GetPartObject(winner.Transform, "Hat", 0);
        SceneObject? Winner() => dialog.Owner.GetBelow<GladChild>()?.Owner.Children.FirstOrDefault();
        mGame.RunUntil(() => Winner() != null, "the winner");
        mGame.Run(1);
        Assert.That(Cap(Winner()!), Is.Null);
        ItemData.Load(BlueCap, (_, cap, _) => dialog.Owner.Add<AvatarPreview>().OnPurchaseItem(cap!), null);
        mGame.RunUntil(() => Winner() is { } winner && Cap(winner) != null, "its new cap");
    }

    [Test]
    public void OnlyBrunoSpeaksToWhoHurriesToHisShop()
    {
        Stage.FindFirst<ZVQMiniGames.SoundBox.Alphabet.UIMain>()!._UIRewardDB.Show(8, () => { }, () => { }, true);
        mGame.Run(1);
        mGame.Tap("BtnShop");
        for (var tenth = 0; tenth < 40; tenth++)
        {
            mGame.Run(.1f);
            Assert.That(!Speech.IsSaying(Library.Load<SoundClip>("coins-won")));
        }
        Assert.That(Money.pGameCurrency, Is.EqualTo(5));
    }

    [TestCase(false, true, ExpectedResult = false)]
    [TestCase(false, false, ExpectedResult = true)]
    [TestCase(true, true, ExpectedResult = true)]
    public bool ThereIsAlwaysAWayOn(bool isWon, bool canReplay)
    {
        var dialog = Stage.FindFirst<ZVQMiniGames.SoundBox.Alphabet.UIMain>()!._UIRewardDB;
        var nexts = 0;
        mGame.StopServer();
        dialog.Show(8, canReplay ? () => { } : null, () => nexts++, isWon);
        mGame.Run(1);
        Shots.Save(isWon ? "reward-offline" : "reward-lost");
        mGame.Tap("BtnNext");
        Assert.That(Money.pGameCurrency, Is.Zero);
        mGame.RestartServer();
        mGame.Run(35);
        Assert.That(Money.pGameCurrency, Is.EqualTo(isWon ? 5 : 0), "the coins come as soon as there is an answer");
        return nexts == 1;
    }

    [TestCase(true, "reward-next", "BtnNext")]
    [TestCase(false, "reward-again", "BtnReplay")]
    public void WhoWaitsIsInvitedLessAndLessOften(bool isWon, string line, string button)
    {
        var game = Stage.FindFirst<ZVQMiniGames.SoundBox.Alphabet.UIMain>()!;
        var dialog = game._UIRewardDB;
        var invitation = Library.Load<SoundClip>(line);
        game.Get<IdleManager>()!.Enabled = false;
        dialog.Show(8, () => { }, () => { }, isWon);
        var pauses = new List<double>();
        for (var i = 0; i < 2; i++)
        {
            mGame.RunUntil(() => !Speech.pIsSpeaking, "silence");
            mGame.Run(1);
            mGame.RunUntil(() => !Speech.pIsSpeaking, "all that was to say");
            var since = Clock.Game;
            mGame.RunUntil(() => Speech.IsSaying(invitation), "the invitation");
            pauses.Add(Clock.Game - since);
            mGame.Run(.3f);
            Assert.That(dialog.Owner.FindBelow(button)!.Transform.LocalScale.X, Is.GreaterThan(1.05f), "it swells");
            Shots.Save("reward-invitation");
        }
        Assert.That(pauses, Is.EqualTo(new double[] { 7, 15 }).Within(1.5));
    }

    [Test]
    public void RewardsOfMessagesAreGivenAndShownTogether()
    {
        RewardManager.SetReward(5, 0, false);
        RewardManager.SetReward(
            "<RewardData><Reward><Type>Coins</Type><Amount>7</Amount></Reward><Reward><Type>6</Type><Amount>1</Amount><ItemID>3001</ItemID></Reward></RewardData>",
            true,
            false
        );
        Assert.That((Money.pGameCurrency, RewardManager.mRewards.Count), Is.EqualTo((12, 2)));
        mGame.RunUntil(() => Stage.FindFirst<UIRewardDisplay>() != null, "the display");
        var display = Stage.FindFirst<UIRewardDisplay>()!;
        foreach (var card in new[] { "12 coins", "A ball" })
        {
            mGame.RunUntil(() => display.pVisible && display.m_LootBox.pInteractable, "the present");
            mGame.Run(1);
            mGame.Tap("PfUIRewardDisplay/LootBox");
            Assert.That(display.m_CardInfo.Transform.LocalScale.X, Is.LessThan(.1f), "it is still in the box");
            mGame.Run(.6f);
            Shots.Save("reward-display");
            Assert.That(display.m_CardInfo.m_TxtName!.pText, Is.EqualTo(card));
        }
        mGame.RunUntil(() => display.pIsComplete, "all cards");
        Shots.Save("reward-cards");
        mGame.Tap("PfUIRewardDisplay/BtnOk");
        mGame.RunUntil(() => Stage.FindFirst<UIRewardDisplay>() == null, "the way on");
    }

    [Test]
    public void AThingThatNobodyKnowsKeepsNoOtherCardBack()
    {
        RewardManager.SetReward(5, 0, false);
        RewardManager.SetReward(
            "<RewardData><Reward><Type>6</Type><Amount>1</Amount><ItemID>99999</ItemID></Reward></RewardData>",
            true,
            false
        );
        mGame.RunUntil(
            () => Stage.FindFirst<UIRewardDisplay>() is { pVisible: true, m_TxtLootBoxCount.pText: "1" },
            "the coins"
        );
    }
}
