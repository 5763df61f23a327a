/*
 * Checks that the child's coins and items in the game agree with those on the server, even after
 * lost replies, an absent server or a restart. Each test plays in a headless game with a new
 * folder; Here tells what the game shows and OnServer what the server holds. Both list items as
 * differences from the presents that Begin has counted. Replies only arrive while the game runs,
 * so helpers wait with RunUntil. To lose replies, tests send the game's requests through Wire.
 */
namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.Currency;
using DEZidaz.Item;
using DEZidaz.Store;

/// <summary>Tests of the child's coins and items against a real home server.</summary>
public class OwnershipTests
{
    /// <summary>
    /// Ids in the server's data. The expected sums rest on its prices: a ball costs 30 coins and an
    /// apple 5.
    /// </summary>
    private const int ToyStore = 95;
    private const int Ball = 3002;
    private const int Drum = 3007;
    private const int MusicBag = 3051;
    private const int Gift = 3050;
    private const int RoseSoap = 3101;
    private const int Apple = 3201;

    private HeadlessGame mGame = null!;
    private string mFolder = null!;

    /// <summary>Items that every new child receives, by id.</summary>
    private Dictionary<int, int> mPresents = [];

    /// <summary>
    /// Valid only once Start has seen that the inventory is ready.
    /// </summary>
    private static CommonInventoryData Things => CommonInventoryData.pInstance!;

    [SetUp]
    public void Begin()
    {
        // Start reuses this folder, so a second start within a test finds what the first game has
        // stored.
        mFolder = Directory.CreateTempSubdirectory("items").FullName;
        Start();
        // Must come before a test changes anything, since Text subtracts these counts.
        mPresents = Count(RowsOnServer().Things);
    }

    [TearDown]
    public void End() => mGame.Dispose();

    private void Start()
    {
        mGame = HeadlessGame.Start("MainMenuZVQ", mFolder);
        // Coins and items become ready separately, so both are awaited.
        mGame.RunUntil(() => Money.pIsReady && CommonInventoryData.pIsReady, "the child's things");
    }

    /// <summary>
    /// Returns null if the purchase ended without a reply. That is why hasAnswered is tracked apart
    /// from the reply: waiting for a non-null reply would never end in that case.
    /// </summary>
    private CommonInventoryResponse? Buy(int item, int units = 1)
    {
        var hasAnswered = false;
        var reply = (CommonInventoryResponse?)null;
        Things.AddPurchaseItem(item, units);
        Things.DoPurchase(ItemPurchaseType.GameCurrency, ToyStore, answer =>
        {
            hasAnswered = true;
            reply = answer;
        });
        mGame.RunUntil(() => hasAnswered, "the purchase");
        return reply;
    }

    /// <summary>Returns coins and items on the server, whatever the game shows.</summary>
    private (int Coins, string Things) OnServer()
    {
        var (coins, things) = RowsOnServer();
        return (coins, Text(things));
    }

    /// <summary>
    /// Asks the services directly, past the game's own copies and the queue of OwnershipCalls. The
    /// handlers may be called without a result, so "??" keeps what has already arrived.
    /// </summary>
    private (int Coins, UserItemData[] Things) RowsOnServer()
    {
        (UserGameCurrency? purse, CommonInventoryData? things) = (null, null);
        CurrencyService.GetUserGameCurrency(
            UserInfo.pInstance!.UserID!,
            (_, _, _, reply, _) => purse = reply as UserGameCurrency ?? purse,
            null
        );
        CommonInventoryService.GetCommonInventoryData(
            1,
            (_, _, _, reply, _) => things = reply as CommonInventoryData ?? things,
            null
        );
        mGame.RunUntil(() => purse != null && things != null, "the server's word");
        return (purse!.GameCurrency!.Value, things!.Item ?? []);
    }

    /// <summary>
    /// Adds up the quantities, since one item can be spread over several rows.
    /// </summary>
    private static Dictionary<int, int> Count(IEnumerable<UserItemData> rows) =>
        rows.GroupBy(row => row.Item!.ItemID).ToDictionary(group => group.Key, group => group.Sum(row => row.Quantity));

    /// <summary>Lists only the differences from the items of a new child.</summary>
    private string Text(IEnumerable<UserItemData> rows) =>
        string.Join(
            ' ',
            Count(rows)
                .Select(row => (row.Key, Change: row.Value - mPresents.GetValueOrDefault(row.Key)))
                .Where(row => row.Change != 0)
                .OrderBy(row => row.Key)
                .Select(row => $"{row.Key}x{row.Change}")
        );

    /// <summary>
    /// Looks only into categories 30 to 35. A changed item of another category would appear in
    /// OnServer but not here.
    /// </summary>
    private (int, string) Here() =>
        (
            Money.pGameCurrency,
            Text(new[] { 30, 31, 32, 33, 34, 35 }.SelectMany(category => Things.GetItems(category) ?? []))
        );

    [Test]
    public void WhatIsEarnedAndBoughtIsThereTomorrow()
    {
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Here(), Is.EqualTo((0, "")));
            Assert.That(mPresents.Count, Is.Positive);
            Assert.That(Buy(Ball)!.Success, Is.False, "nothing to pay with");
        }
        Money.AddMoney(250, false);
        using (Assert.EnterMultipleScope())
        {
            // With false, the coins count in the game at once but haven't reached the server yet.
            Assert.That((Money.pGameCurrency, OnServer().Coins), Is.EqualTo((250, 0)));

            // Succeeds only if the 250 coins reach the server before the purchase does.
            Assert.That(Buy(Ball, 2)!.CommonInventoryIDs, Has.Length.EqualTo(2), "coins of a moment ago can be spent");
            Assert.That(Buy(RoseSoap)!.Success);
            // Two balls are there already, so four more would make six.
            Assert.That(Buy(Ball, 4)!.Success, Is.False, "five are the most");
            Assert.That(Buy(MusicBag)!.Success);
            // Two balls cost 60 of the 250 coins, soap and bag the other 105, which leaves 85. The
            // bag itself isn't listed, only its contents: 3007, 3008 and 3010.
            Assert.That(Here(), Is.EqualTo((85, "3002x2 3007x1 3008x1 3010x1 3101x1")));
            Assert.That(OnServer(), Is.EqualTo(Here()));
        }

        Things.RemoveItem(Apple, false, 2);
        Things.AddItem(Gift, false, null, null, 1);
        Things.RemoveItem(Ball, true);
        // Opening the box needs its row, so the test waits until FindItem returns it.
        mGame.RunUntil(() => Things.FindItem(Gift) != null, "the box");
        var opened = 0;
        Things.RedeemItem(Things.FindItem(Gift)!, 1, reply => opened = reply!.PrizeItems[0].PrizeItemID);
        mGame.RunUntil(() => opened > 0, "the surprise");
        // The test doesn't presume what the box contains. It compares this state with the server
        // now and with the game after a restart.
        var today = Here();
        using (Assert.EnterMultipleScope())
        {
            Assert.That(OnServer(), Is.EqualTo(today));
            Assert.That(Things.FindItem(Gift), Is.Null);
            Assert.That(Things.GetQuantity(RoseSoap), Is.EqualTo(2));
        }
        mGame.Dispose();
        Start();
        Assert.That(Here(), Is.EqualTo(today));
    }

    [Test]
    public void NothingIsLostOrDoubledWhileTheServerIsAway()
    {
        mGame.StopServer();
        Money.AddMoney(10, true);
        Things.AddItem(Ball, true);
        Money.AddMoney(5, true);
        mGame.Run(3);
        Assert.That(Money.pGameCurrency, Is.EqualTo(15));
        mGame.RestartServer();
        // Gives the retries up to five rounds and stops as soon as both sides agree. Agreement
        // alone isn't enough, since both could be wrong, so the exact values are checked
        // afterwards.
        for (var i = 0; i < 5 && OnServer() != Here(); i++)
            mGame.Run(20);
        Assert.That(OnServer(), Is.EqualTo((15, "3002x1")));
        Assert.That(Here(), Is.EqualTo(OnServer()));
    }

    /// <summary>Proxy to the server that can swallow its replies.</summary>
    internal static SmallServer Wire(Func<bool> isMute)
    {
        // Read now, before a test points HomeAddress at the proxy, which would otherwise forward
        // requests to itself.
        var home = WebRequests.HomeAddress;
        var web = new HttpClient(new SocketsHttpHandler { UseProxy = false })
        {
            DefaultRequestHeaders = { { WebRequests.HomeKeyHeader, WebRequests.HomeKey } },
        };
        return new SmallServer(async call =>
        {
            using var body = new MemoryStream();
            await call.Request.InputStream.CopyToAsync(body);
            var content = new ByteArrayContent(body.ToArray());
            if (call.Request.ContentType is { } type)
                content.Headers.TryAddWithoutValidation("Content-Type", type);
            // Forwards the request before deciding whether to lose the reply. So the server has
            // really made the change, even if the game hears nothing of it.
            using var reply = await web.PostAsync(home + call.Request.RawUrl, content);
            if (reply.Headers.TryGetValues("SIGNATURE", out var signature))
                call.Response.Headers.Add("SIGNATURE", signature.First());
            // Asked once per request, so that status and body agree even if the test switches in
            // between.
            var isLost = isMute();
            if (isLost)
                call.Response.StatusCode = 502;
            call.Response.Close(isLost ? [] : await reply.Content.ReadAsByteArrayAsync(), false);
        });
    }

    // The server handles the requests, but its replies are lost: the game can't know whether the coins have arrived or the ball was bought.
    [Test]
    public void WhatTheServerDidWithoutAnAnswerCountsOnce()
    {
        var home = WebRequests.HomeAddress;
        var isMute = true;
        using var wire = Wire(() => isMute);
        Money.AddMoney(100, true);
        // The first coins are confirmed over the direct connection, so only what follows is in
        // doubt.
        mGame.RunUntil(() => OnServer().Coins == 100, "the first coins");

        WebRequests.HomeAddress = wire.Address;
        Money.AddMoney(10, true);
        Things.AddItem(Apple, true);
        mGame.Run(5);
        Assert.That(Buy(Ball), Is.Null, "nobody can say that it is bought");
        // The game counts its own 10 coins but doesn't deduct the price of the ball, as the
        // purchase is unconfirmed.
        Assert.That((Money.pGameCurrency, Things.pIsSynced), Is.EqualTo((110, false)));
        isMute = false;
        // The retries carry their old time stamps, so the server repeats its replies and the game
        // learns of the ball without buying a second one.
        mGame.RunUntil(() => Things.pIsSynced && Things.GetQuantity(Ball) == 1, "the ball that was bought after all");
        mGame.Run(1);
        // The proxy ends with this method, but End closes the game only afterwards, so the game
        // needs the real address again.
        WebRequests.HomeAddress = home;
        // 100 and 10 coins less 30 for one ball make 80. A repeated change would show as other
        // coins or a second ball or apple.
        Assert.That(Here(), Is.EqualTo((80, "3002x1 3201x1")));
        Assert.That(OnServer(), Is.EqualTo(Here()));
    }

    // There was no reply until the game was closed. The first coins had arrived all the same; the others and the ball hadn't.
    [Test]
    public void WhatNobodyConfirmedCountsOnceAtTheNextStart()
    {
        using (var wire = Wire(() => true))
        {
            WebRequests.HomeAddress = wire.Address;
            Money.AddMoney(10, true);
            mGame.Run(3);
        }
        // The proxy is closed by now and HomeAddress still points to it, so these coins and the
        // ball reach nobody before the game ends.
        Money.AddMoney(5, false);
        Things.AddItem(Ball, true);
        mGame.Run(3);
        mGame.Dispose();
        Start();
        // The server has had the 10 coins since the first attempt. If their retry counted again,
        // the sum would be 25 instead of 15.
        mGame.RunUntil(() => Money.pGameCurrency == 15, "yesterday's coins");
        Assert.That(Here(), Is.EqualTo((15, "3002x1")));
        Assert.That(OnServer(), Is.EqualTo(Here()));
    }

    [Test]
    public void ABagNeedsRoomForAllThatIsInIt()
    {
        Money.AddMoney(250, false);
        // Five drums leave no room for another, and the bag contains one.
        Things.AddItem(Drum, true, null, null, 5);
        ItemData? bag = null;
        // The bag is set only when its bundled items are loaded, since the check for room depends
        // on them.
        ItemData.Load(MusicBag, (_, item, _) => item!.LoadBundledItems((_, _) => bag = item), null);
        mGame.RunUntil(() => bag != null && Things.GetQuantity(Drum) == 5, "the bag");
        using (Assert.EnterMultipleScope())
        {
            Assert.That(Things.IsMaxCountInInventory(bag!));
            Assert.That(Buy(MusicBag)!.Success, Is.False);
            Assert.That(Money.pGameCurrency, Is.EqualTo(250));
        }
    }

    /// <summary>The shop sets no limit for snacks, so the child can buy as many as its coins allow.</summary>
    [Test]
    public void AChildCanBuyMoreThanAHundredApples()
    {
        // Exactly the price of 120 apples at 5 coins each, so nothing is left.
        Money.AddMoney(600, false);
        Assert.That(Buy(Apple, 120)!.Success);
        Assert.That(Here(), Is.EqualTo((0, "3201x120")));
    }

    [Test]
    public void DefinitionsAndStoresAnswerEverybodyOnce()
    {
        var heard = new List<string>();
        // Asks three times for the same item before an answer can be awaited; each caller must be
        // called with its own user data.
        for (var i = 0; i < 3; i++)
            ItemData.Load(Ball, (id, item, who) => heard.Add($"{who}:{item?.ItemName}"), i);
        ItemData.Load(999999, (_, item, _) => heard.Add($"none:{item == null}"), null);
        // The unknown store 12345 is answered with an empty store instead of being left out. Thus
        // "2:3001:0" means two stores, 3001 as the first item of category 30, and no items in the
        // second.
        ItemStoreDataLoader.Load(
            [ToyStore, 12345],
            (stores, _) =>
                heard.Add(
                    $"{stores!.Count}:{stores[0].FindCategoryData(30)!._Items[0].ItemID}:{stores[1]._Items.Length}"
                ),
            null,
            -1
        );
        ItemStoreDataLoader.Load(ToyStore, store => heard.Add(store!._Data!.ID.ToString()!), -1);
        // Three answers for the ball, one for the unknown item and one for each of the two store
        // requests.
        mGame.RunUntil(() => heard.Count == 6, "all answers");
        Assert.That(
            heard,
            Is.EquivalentTo(
                new[] { "0:A ball of yarn", "1:A ball of yarn", "2:A ball of yarn", "none:True", "2:3001:0", "95" }
            )
        );
        // The check above ignores order. This one fixes that callers waiting for the same item are
        // answered last come, first served.
        Assert.That(
            heard.Where(line => line.EndsWith("A ball of yarn")),
            Is.EqualTo(new[] { "2:A ball of yarn", "1:A ball of yarn", "0:A ball of yarn" })
        );
        // The callback empties the list. As the game doesn't run before the next line, the list is
        // empty only if Load calls back before it returns.
        ItemStoreDataLoader.Load(ToyStore, _ => heard.Clear(), -1);
        Assert.That(heard, Is.Empty, "known stores answer at once");
    }
}
