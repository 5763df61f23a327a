/*
 * Plays through the shop in a headless game and checks what a child would see, hear, pay and own.
 * Begin starts a new game for each test and waits for the purse and the inventory, and End
 * disposes of it. A test usually adds money, opens a store or one of its categories with
 * StoreLoader.Load, waits with RunUntil until a certain item is on the shelf, and then taps
 * widgets by their path in the scene. Results are read from static state such as Money,
 * CommonInventoryData and AvatarData, and from Voice, the clip on the speech channel.
 */
namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Currency;
using DEZidaz.Store;

/// <summary>Tests of Bruno's shop, as a child uses it.</summary>
public class StoreTests
{
    /// <summary>
    /// Begin assigns this before each test, so the tests use it without a null check.
    /// </summary>
    private HeadlessGame mGame = null!;

    /// <summary>
    /// Looks the channel up anew at each call, so it can be polled in RunUntil. It is null if the
    /// channel isn't found.
    /// </summary>
    private static string? Voice =>
        SoundChannel.FindChannel("VO_Pool", "VOChannel") is { } channel ? channel.pClipName : null;

    [SetUp]
    public void Begin()
    {
        mGame = HeadlessGame.Start("MainMenuZVQ");
        // The tests touch the purse and CommonInventoryData.pInstance without further checks, so
        // both must be ready first. The loading screen must be gone too, before anything is opened
        // or tapped.
        mGame.RunUntil(
            () => Money.pIsReady && CommonInventoryData.pIsReady && !ResourceManager.pLevelLoadingScreen,
            "the child's things"
        );
    }

    [TearDown]
    public void End() => mGame.Dispose();

    [Test]
    public void WhatIsTappedIsNamedShownAndBought()
    {
        // A kite costs 40, so 45 coins pay for one and leave 5, too few for a second.
        Money.AddMoney(45, false);
        StoreLoader.Load("", "", "", UILoadOptions.CURRENT_SCENE);
        mGame.RunUntil(() => Stage.FindFirst<UIStore>() != null, "the shop");
        mGame.Run(1.5f);
        Shots.Save("store");
        // The point is worked out once, before the first tap. The second tap then lands on the
        // same spot, whatever the page has put there in the meantime.
        var pets = Finger.Place("PfUiStores/Shop/Stores/Pets") + new Vector2(0, 50);
        mGame.Tap(pets);
        mGame.Tap(pets);
        mGame.RunUntil(() => Stage.Find("PfUiStores/Shop/Goods/Viewport/Content/A kite") != null, "the toys");
        // A toy chosen by the second tap would have replaced this clip with its own, as the kite
        // does below.
        Assert.That(Voice, Is.EqualTo("shop-pets"), "the second tap of a double one chooses no toy");
        mGame.Run(.5f);
        Shots.Save("store-toys");
        mGame.Tap("PfUiStores/Shop/Goods/Viewport/Content/A kite");
        Assert.That(Voice, Is.EqualTo("shop-kite"));
        // The clip's name would be the same if the sentence started again, so Voice can't tell the
        // difference. The channel's pUse is compared before and after the second tap instead.
        var sentence = SoundChannel.FindChannel(Speech.Pool, "VOChannel")!.pUse;
        mGame.Tap("PfUiStores/Shop/Goods/Viewport/Content/A kite");
        Assert.That(
            SoundChannel.FindChannel(Speech.Pool, "VOChannel")!.pUse,
            Is.EqualTo(sentence),
            "a double tap doesn't start the sentence again"
        );
        mGame.Run(1);
        Shots.Save("store-kite");
        // The button is kept, but its sprite is read again after the purchase, when it has to have
        // changed from green to disabled.
        var price = Stage.FindFirst<UIStore>()!._UIStorePreview._BtnBuy;
        Assert.That(price.pSprite!.Name, Does.Contain("green"));
        mGame.Tap("PfUiStores/Shop/Preview/BtnBuy");
        mGame.Run(1);
        Shots.Save("store-bought");
        // 45 - 40 = 5 coins, and one kite (item 3004) in the inventory.
        Assert.That((Money.pGameCurrency, CommonInventoryData.pInstance!.GetQuantity(3004)), Is.EqualTo((5, 1)));
        mGame.Tap("PfUiStores/Shop/Sync/Panel/BtnOk");
        mGame.Run(.5f);
        Assert.That(price.pSprite!.Name, Does.Contain("disabled"), "5 coins don't pay for another one");
        // The disabled picture is only a look: the button must still take the tap, because that is
        // how the child hears what is wrong.
        mGame.Tap("PfUiStores/Shop/Preview/BtnBuy");
        mGame.Run(1);
        Shots.Save("store-poor");
        Assert.That(Voice, Is.EqualTo("shop-poor"));

        // Two quick taps may leave the shelf but not the shop. The third one, after a pause,
        // closes it.
        mGame.Tap("PfUiStores/Shop/BtnBack");
        mGame.Tap("PfUiStores/Shop/BtnBack");
        mGame.Run(.5f);
        Assert.That(Stage.Find("PfUiStores"), Is.Not.Null, "a double tap goes one page back");
        var isVillageSeen = false;
        // The camera is checked inside the event, at the moment of closing. A check after the wait
        // below would also pass if the village appeared later.
        UIStore.OnStoreClosed += () => isVillageSeen = Camera.Main!.Layers != LayerMask.Nothing;
        mGame.Tap("PfUiStores/Shop/BtnBack");
        mGame.RunUntil(() => Stage.Find("PfUiStores") == null, "the way out");
        Assert.That(isVillageSeen, "the first picture without the shop shows the village");
    }

    [Test]
    public void SeveralAreBoughtAtOnce()
    {
        const string Preview = "PfUiStores/Shop/Preview/";
        // Enough for two kites at 40 each, with 20 left over.
        Money.AddMoney(100, false);
        // Naming the category and the shelf opens the toys at once, without a tap on the first
        // page.
        StoreLoader.Load("", "Pets", "Toys", UILoadOptions.CURRENT_SCENE);
        mGame.RunUntil(() => Stage.Find("PfUiStores/Shop/Goods/Viewport/Content/A kite") != null, "the toys");
        mGame.Run(.5f);
        mGame.Tap("PfUiStores/Shop/Goods/Viewport/Content/A kite");
        mGame.Run(1);
        // The number starts at 1 and goes to 2, 3 and back to 2, so both buttons are tested and
        // two kites are bought.
        foreach (var button in new[] { "BtnMore", "BtnMore", "BtnLess" })
            mGame.Tap(Preview + "HowMany/" + button);
        Assert.That(Voice, Is.EqualTo("number-2"));
        var pages = Stage.FindFirst<UIStoreCategoryItemsMenu>()!.Get<PageFlip>()!;
        // Turns the shelf away from its first page, so that the check further down can notice if
        // the purchase turns it back.
        pages.GoTo(2);
        mGame.Tap(Preview + "BtnBuy");
        // Coins and kites are compared together, so the wait ends only when both have changed: 100
        // - 2 * 40 = 20.
        mGame.RunUntil(
            () => (Money.pGameCurrency, CommonInventoryData.pInstance!.GetQuantity(3004)) == (20, 2),
            "two kites"
        );
        mGame.Run(1);
        // Taken before the dialog closes, since the second tap is meant to hit what lies under the
        // button.
        var ok = Finger.Place("PfUiStores/Shop/Sync/Panel/BtnOk");
        mGame.Tap(ok);
        mGame.Tap(ok);
        var preview = Stage.FindFirst<UIStorePreview>()!;
        // The number was 2 for the purchase and has to be back at 1 for the next one.
        Assert.That(preview._Quantity!.pText, Is.EqualTo("1"));
        Assert.That(
            (Stage.FindFirst<UIStore>()!.pSelectedItem as StoreItemData)?._ItemData.ItemID,
            Is.EqualTo(3004),
            "the second tap of a double one chooses nothing"
        );
        Assert.That(pages.pCurrentPage, Is.EqualTo(2), "the shelf stays where it was");

        // A music bag contains a drum, of which a child can own five at most.
        CommonInventoryData.pInstance!.AddItem(3007, false, null, null, 3);
        mGame.RunUntil(() => CommonInventoryData.pInstance.GetQuantity(3007) == 3, "three drums");
        // The bag is selected by a direct call with its widget's data, so it needn't be on the
        // page in view.
        var bag = Stage.Find("PfUiStores/Shop/Goods/Viewport/Content/A music bag")!.Get<UIWidget>()!;
        Stage.FindFirst<UIStore>()!.OnItemSelected((StoreWidgetUserData)bag.pData!);
        mGame.Run(1);
        mGame.Tap(Preview + "HowMany/BtnMore");
        // With three drums owned, two more bags make five. One tap takes the number from 1 to 2,
        // and there the plus button must stop.
        Assert.That(preview._BtnQuantityPlus!.pState, Is.EqualTo(WidgetState.DISABLED), "two bags are the most");
        // Kept to be compared with what the preview shows after BtnRight.
        var drum = preview.pPreviewInstance;
        mGame.Tap(Preview + "BtnRight");
        mGame.Run(.5f);
        Assert.That(preview.pPreviewInstance != drum, "the next thing in the bag can be seen");
    }

    [Test]
    public void ABoughtCapIsWorn()
    {
        const int BlueCap = 1502;
        // The cap and the hair cost 30 each, so the purse goes from 60 to 30 and then to 0.
        Money.AddMoney(60, false);
        // Begin doesn't wait for AvatarData, but Wears reads its instance and parts without a null
        // check.
        mGame.RunUntil(() => AvatarData.pIsReady, "the child's look");
        StoreLoader.Load("", "Clothes", "Hat", UILoadOptions.CURRENT_SCENE);
        mGame.RunUntil(() => Stage.Find("PfUiStores/Shop/Goods/Viewport/Content/A blue cap") != null, "the hats");
        mGame.Run(.5f);
        mGame.Tap("PfUiStores/Shop/Goods/Viewport/Content/A blue cap");
        mGame.RunUntil(() => Stage.FindFirst<AvatarPreview>()!.pPreviewAvatar != null, "the figure");
        // The preview has a figure of its own. AvatarData, which Wears reads, must not change
        // before the purchase.
        Assert.That(Wears("hat-cap"), Is.False, "it is only tried on");
        mGame.Run(.5f);
        // The second tap must not buy another cap: the wait below asks for a quantity of exactly
        // one.
        mGame.Tap("PfUiStores/Shop/Preview/BtnBuy");
        mGame.Tap("PfUiStores/Shop/Preview/BtnBuy");
        mGame.RunUntil(() => CommonInventoryData.pInstance!.GetQuantity(BlueCap) == 1 && Wears("hat-cap"), "the cap");
        mGame.Run(1);
        mGame.Tap("PfUiStores/Shop/Sync/Panel/BtnOk");
        mGame.Tap("PfUiStores/Shop/Preview/BtnBuy");
        mGame.Run(.5f);
        // The 30 coins left would pay for a second cap, so the refusal can only come from owning
        // one already.
        Assert.That((Money.pGameCurrency, Voice), Is.EqualTo((30, "shop-owned")), "one cap is enough");
        mGame.Tap(Finger.Place(Stage.FindFirst<UIStoreCategoryMenu>()!.FindWidget("Hair")!.Owner));
        mGame.Run(1);
        mGame.Tap("PfUiStores/Shop/Goods/Viewport/Content/Wild, spiky hair");
        mGame.Run(1);
        mGame.Tap("PfUiStores/Shop/Preview/BtnBuy");
        mGame.RunUntil(() => Wears("hair-spikes"), "the hair");
        // Buying the hair puts it on, and the cap has to come off for it.
        Assert.That(Wears("hat-cap"), Is.False, "the cap doesn't cover what has just been bought");
        mGame.Run(1);
        mGame.Tap("PfUiStores/Shop/Sync/Panel/BtnOk");
        var hair = Stage.FindFirst<UIStoreCategoryItemsMenu>()!.FindWidget("Wild, spiky hair")!;
        // The purse is empty now, yet the hair keeps its normal color because it is already owned.
        Assert.That((Money.pGameCurrency, hair.pColor), Is.EqualTo((0, Color.White)), "only what is too dear is gray");
        var price = Stage.FindFirst<UIStorePreview>()!._BtnBuy;
        Assert.That(price.pSprite!.Name, Does.Contain("disabled"), "no coin is left to pay with");
        mGame.Tap("PfUiStores/Shop/BtnBack");
        mGame.RunUntil(() => Stage.Find("PfUiStores") == null, "the way out");
    }

    [Test]
    public void TheFirstEggLeadsOn()
    {
        Money.AddMoney(200, false);
        StoreLoader.Load("", "Eggs", "", UILoadOptions.CURRENT_SCENE);
        mGame.RunUntil(() => Stage.Find("PfUiStores/Shop/Goods/Viewport/Content/A flit's egg") != null, "the eggs");
        // An existing scene stands in for the stable.
        Stage.FindFirst<UIStoreZVQ>()!.m_StableSceneKey = "AvatarCreator";
        mGame.Run(.5f);
        mGame.Tap("PfUiStores/Shop/Goods/Viewport/Content/A flit's egg");
        mGame.Run(1);
        // The choice of a quantity is hidden for the first egg, unlike for the kites above.
        Assert.That(Stage.FindFirst<UIStorePreview>()!._Quantities!.pVisible, Is.False, "one is enough to begin with");
        mGame.Tap("PfUiStores/Shop/Preview/BtnBuy");
        mGame.Run(1);
        // Both taps go to the same point, and the dialog that follows must still be open after the
        // second.
        var ok = Finger.Place("PfUiStores/Shop/Sync/Panel/BtnOk");
        mGame.Tap(ok);
        mGame.Tap(ok);
        mGame.RunUntil(() => Stage.Find("pfuifirsteggpurchasedb") != null, "the way to the nest");
        mGame.Run(1);
        Shots.Save("store-first-egg");
        // Inside this scope a failed check doesn't stop the ones after it, so one run reports them
        // all.
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Voice, Is.EqualTo("shop-first-egg"));
            Assert.That(Stage.Find("pfuifirsteggpurchasedb/Panel/Buttons/BtnYes/Flash")!.Get<UIAnim2D>()!.mIsPlaying);
            // The tutorial counts as complete as soon as the dialog is up, before BtnYes is
            // tapped.
            Assert.That(UserState.TutorialComplete("FirstEgg"), "the next one is just an egg");
        }
        mGame.Tap("pfuifirsteggpurchasedb/Panel/Buttons/BtnYes");
        // This is the scene whose key was set above, so arriving there shows that the button
        // follows m_StableSceneKey.
        mGame.RunUntil(() => Stage.Scene.Name == "AvatarCreator", "the stable");
    }

    [Test]
    public void WhileTheServerIsAwayNothingIsPaid()
    {
        Money.AddMoney(100, true);
        StoreLoader.Load("", "Pets", "Toys", UILoadOptions.CURRENT_SCENE);
        mGame.RunUntil(() => Stage.Find("PfUiStores/Shop/Goods/Viewport/Content/A kite") != null, "the toys");
        mGame.Run(.5f);
        mGame.Tap("PfUiStores/Shop/Goods/Viewport/Content/A kite");
        mGame.Run(1);
        // The server stops only after the shelf has loaded and the kite is selected, so that the
        // purchase itself is what fails.
        mGame.StopServer();
        mGame.Tap("PfUiStores/Shop/Preview/BtnBuy");
        mGame.RunUntil(() => Voice == "shop-failed", "Bruno's excuse");
        mGame.Run(.5f);
        Assert.That(Money.pGameCurrency, Is.EqualTo(100));
        mGame.RestartServer();
        mGame.Tap("PfUiStores/Shop/Sync/Panel/BtnOk");
        // The second attempt has to wait until the inventory is in step with the server again.
        mGame.RunUntil(() => CommonInventoryData.pInstance!.pIsSynced, "the server");
        mGame.Tap("PfUiStores/Shop/Preview/BtnBuy");
        // Only the second attempt is paid for: 100 - 40 = 60 coins and one kite, not two.
        mGame.RunUntil(
            () => (Money.pGameCurrency, CommonInventoryData.pInstance!.GetQuantity(3004)) == (60, 1),
            "the kite"
        );
    }

    [Test]
    public void ASurpriseIsOpenedAtTheCounter()
    {
        Money.AddMoney(40, false);
        StoreLoader.Load("", "Pets", "Toys", UILoadOptions.CURRENT_SCENE);
        mGame.RunUntil(() => Stage.Find("PfUiStores/Shop/Goods/Viewport/Content/A surprise box") != null, "the toys");
        mGame.Run(.5f);
        // The box lies further back on the shelf. Each tap on BtnNext is followed by a pause, so
        // that the shelf can move on.
        mGame.Tap("PfUiStores/Shop/Goods/BtnNext");
        mGame.Run(.5f);
        mGame.Tap("PfUiStores/Shop/Goods/BtnNext");
        mGame.Run(.5f);
        mGame.Tap("PfUiStores/Shop/Goods/Viewport/Content/A surprise box");
        mGame.Run(.5f);
        Shots.Save("store-surprise");
        Assert.That(
            Stage.FindFirst<UIStorePreview>()!.pPreviewInstance!.Name,
            Is.EqualTo("gift"),
            "nobody takes one of its prizes for the one"
        );
        // Counted before the purchase. Toys leaves out prize items, so the box itself doesn't
        // raise the number, but the toy from it does.
        var toys = Toys();
        mGame.Tap("PfUiStores/Shop/Preview/BtnBuy");
        mGame.RunUntil(() => Toys() == toys + 1, "a toy out of the box");
        mGame.Run(.5f);
        Shots.Save("store-prize");
        mGame.Tap("PfUiStores/Shop/Sync/Panel/BtnOk");
    }

    [Test]
    public void ASurpriseThatWasKeptIsOpenedWithTheNextVisit()
    {
        CommonInventoryData.pInstance!.AddItem(3050, true);
        // The box must have reached the server before the shop opens, because this test is about
        // one that was owned beforehand.
        mGame.RunUntil(
            () => CommonInventoryData.pInstance.pIsSynced && CommonInventoryData.pInstance.GetQuantity(3050) == 1,
            "the box"
        );
        StoreLoader.Load("", "Pets", "Toys", UILoadOptions.CURRENT_SCENE);
        // The quantity falls to 0 when the box is opened. The dialog must also offer its button,
        // or the tap below would miss.
        mGame.RunUntil(
            () =>
                CommonInventoryData.pInstance!.GetQuantity(3050) == 0
                && Stage.FindFirst<UIStoreSyncPopUp>() is { pVisible: true, _BtnContinue.pVisible: true },
            "the toy out of the box"
        );
        mGame.Run(1);
        Shots.Save("store-kept-box");
        mGame.Tap("PfUiStores/Shop/Sync/Panel/BtnOk");
        // The dialog may be gone or merely hidden; both count as closed.
        Assert.That(Stage.FindFirst<UIStoreSyncPopUp>(), Is.Null.Or.Property("pVisible").False);
    }

    /// <summary>Gems come with trophies.</summary>
    [Test]
    public void GemsBuyWhatGlitters()
    {
        const int Crown = 3611;
        const string Sister = "9c1c1a3e-3f0a-4b57-9a55-6f2f0f3a7c11";
        // Writes straight to the database: one gem for this child, then a sister in the same
        // family with nine. Adding the results joins the statements into one expression, whose
        // operands run from left to right, so the sister exists before her purse does.
        mGame.Ask(database =>
            database.Execute("UPDATE purses SET gems = 1 WHERE owner = @0", UserInfo.pInstance!.UserID!)
            + database.Execute(
                "INSERT INTO children (family, guid, created) SELECT family, @0, '' FROM children",
                Sister
            )
            + database.Execute("INSERT INTO purses VALUES (@0, 0, 9)", Sister)
        );
        // The game doesn't know of a change made in the database until it asks for its money
        // again.
        Money.UpdateMoneyFromServer();
        StoreLoader.Load("", "Pets", "Hat", UILoadOptions.CURRENT_SCENE);
        mGame.RunUntil(() => Stage.Find("PfUiStores/Shop/Goods/Viewport/Content/A crown for pets") != null, "the hats");
        mGame.Run(.5f);
        // Had the purses of the family been mixed up, this would show 9 or 10.
        Assert.That(Stage.FindFirst<UIStore>()!._TxtGemsTotal!.pText, Is.EqualTo("1"), "its sister has others");
        mGame.Tap("PfUiStores/Shop/Goods/Viewport/Content/A crown for pets");
        mGame.RunUntil(() => Voice == "shop-gems-1", "the price");
        Shots.Save("store-gem");
        mGame.Tap("PfUiStores/Shop/Preview/BtnBuy");
        mGame.Run(1);
        // The crown costs one gem, so 1 - 1 = 0 are left and the next attempt must fail.
        Assert.That((Money.pCashCurrency, CommonInventoryData.pInstance!.GetQuantity(Crown)), Is.EqualTo((0, 1)));
        mGame.Tap("PfUiStores/Shop/Sync/Panel/BtnOk");
        mGame.Tap("PfUiStores/Shop/Preview/BtnBuy");
        mGame.RunUntil(() => Voice == "shop-poor-gems", "what is missing");
    }

    [Test]
    public void GemsAndLocksAreSaid()
    {
        StoreLoader.Load("", "Pets", "Toys", UILoadOptions.CURRENT_SCENE);
        mGame.RunUntil(() => Stage.Find("PfUiStores/Shop/Goods/Viewport/Content/A kite") != null, "the toys");
        var goods = Stage.FindFirst<UIStoreCategoryItemsMenu>()!;
        var kite = ItemStoreDataLoader.FindStore(95)!.FindItem(3004)!;
        // The item belongs to the loaded store, so its values are remembered here and put back
        // before the final check, which may throw.
        var before = (kite.CashCost, kite.RankId);
        kite.CashCost = 4;
        kite.RankId = 7;
        // The shelf was built from the old values, so it is filled again to pick up the new price
        // and rank.
        goods.Refresh([ItemStoreDataLoader.FindStore(95)!], goods.pStoreInfo!.GetCategory("Toys")!._Filter);
        mGame.Run(.5f);
        mGame.Tap("PfUiStores/Shop/Goods/Viewport/Content/A kite");
        mGame.Run(1);
        Shots.Save("store-gems");
        mGame.Tap("PfUiStores/Shop/Preview/BtnBuy");
        mGame.Run(1);
        Shots.Save("store-lock");
        (kite.CashCost, kite.RankId) = before;
        Assert.That(Stage.FindFirst<UIGenericDB>()!._TxtDialog!.pText, Does.Contain("level 7"));
    }

    [Test]
    public void ShelvesCanHavePagesInPlaceOfScrolling()
    {
        StoreLoader.Load("", "Pets", "Toys", UILoadOptions.CURRENT_SCENE);
        mGame.RunUntil(() => Stage.Find("PfUiStores/Shop/Goods/Viewport/Content/A kite") != null, "the toys");
        var goods = Stage.FindFirst<UIStoreCategoryItemsMenu>()!;
        var store = ItemStoreDataLoader.FindStore(95)!;
        // Item numbers in the order of the undivided shelf, against which the pages are compared.
        var all = goods.pChildWidgets.ConvertAll(widget => ((StoreItemData)widget.pData!)._ItemData.ItemID);
        goods._SinglePageStore = true;
        var seen = new List<int>();
        // The first round fills the shelf anew and later ones move one page on. An empty page
        // fails the count check, as at least one item is still expected, so the loop can't run
        // forever.
        while (seen.Count < all.Count)
        {
            if (seen.Count == 0)
                goods.Refresh([store], goods.pStoreInfo!.GetCategory("Toys")!._Filter);
            else
                goods.UpdateSinglePageStoreIndex(1);
            // A page holds six items, the last one what remains: 14 items would come as 6, 6 and
            // 2.
            Assert.That(goods.pChildWidgets, Has.Count.EqualTo(Math.Min(6, all.Count - seen.Count)));
            seen.AddRange(goods.pChildWidgets.Select(widget => ((StoreItemData)widget.pData!)._ItemData.ItemID));
        }
        // Equal lists mean that nothing is missing, repeated or out of order.
        Assert.That(seen, Is.EqualTo(all));
    }

    /// <summary>
    /// Looks for the text anywhere in the geometry names of the child's parts. Missing lists and
    /// names count as not worn.
    /// </summary>
    private static bool Wears(string model) =>
        AvatarData.pInstance!.Part!.Any(part => part.Geometries?.Any(name => name?.Contains(model) == true) == true);

    /// <summary>
    /// Adds up quantities rather than entries, so a second copy of a toy counts too. No list counts
    /// as 0.
    /// </summary>
    private static int Toys() =>
        (CommonInventoryData.pInstance!.GetItems(30) ?? [])
            .Where(toy => !toy.Item!.IsPrizeItem())
            .Sum(toy => toy.Quantity);
}
