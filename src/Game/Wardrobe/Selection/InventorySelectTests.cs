/*
 * Checks how choosing an item changes two counts: the one shown in the tray's entry and the one in
 * the child's inventory. A bare screen is built around a menu, a unit is picked and put back, then
 * picked again, kept through a refill and used up.
 */
namespace Zidaz.Tests;

using DEZidaz;
using DEZidaz.CommonInventory;

/// <summary>Tests of the tray from which the child feeds and bathes its pets.</summary>
public class InventorySelectTests
{
    private const int Apples = 3201;
    private const int Snacks = 32;

    private sealed class Tray : UIInventorySelect;

    [Test]
    public void WhatIsChosenLeavesTheTrayAndIsUsedUp()
    {
        using var game = HeadlessGame.Start("MainMenuZVQ");
        game.RunUntil(() => CommonInventoryData.pIsReady, "the child's things");
        var screen = new SceneObject("Screen", null, rect: true);
        // The menu goes into the field, which adds no handler. OnInitialize adds it, and only if
        // the field is set by then.
        screen.Active = false;
        screen.Add<Canvas>();
        var tray = screen.Add<Tray>();
        var list = new SceneObject("List", screen, rect: true);
        var menu = list.Add<UIInventorySelectMenu>();
        menu.m_IsConsumableItemsMenu = true;
        menu._Template = Library.Load<Template>("PfStoreCard")!.Root.Get<UIWidget>();
        tray.m_UIInventorySelectMenu = menu;
        screen.Active = true;

        menu.SetCategory(Snacks, false);
        game.RunUntil(() => tray.GetWidget(Apples) != null, "the apples");
        var apples = (InventorySelectItemData)tray.GetWidget(Apples)!.pData!;
        Assert.That(apples.pQuantity, Is.EqualTo(3));
        menu.pSelectedWidget = tray.GetWidget(Apples);
        Assert.That(apples.pQuantity, Is.EqualTo(2));
        tray.ConsumeItem(false);
        // Putting the unit back raises the entry from 2 to 3; the inventory was never touched.
        Assert.That((apples.pQuantity, CommonInventoryData.pInstance!.GetQuantity(Apples)), Is.EqualTo((3, 3)));
        menu.pSelectedWidget = tray.GetWidget(Apples);
        // As when the child comes back from the shop.
        menu.SetCategory(Snacks, true);
        // The forced refill made new entries, so the old one is stale. Reselection has already
        // lowered the new one from 3 to 2, and consuming lowers only the inventory.
        apples = (InventorySelectItemData)tray.GetWidget(Apples)!.pData!;
        tray.ConsumeItem(true);
        Assert.That((apples.pQuantity, CommonInventoryData.pInstance.GetQuantity(Apples)), Is.EqualTo((2, 2)));
    }
}
