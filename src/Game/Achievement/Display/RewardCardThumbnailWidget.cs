/*
 * Fills a card from one AchievementRewardData. Setup resets the icon, then hands over to ShowMoney
 * for coins and gems or to ShowItem for items. The icon has a sprite layer and a texture layer,
 * and each method makes the layer it doesn't use transparent, so the same widget can take
 * different rewards in turn.
 */
namespace DEZidaz;

/// <summary>Widget for a card that shows one reward: coins, gems or an item.</summary>
public class RewardCardThumbnailWidget : UIWidget
{
    public Image? m_Mask;
    public UIWidget? m_Icon;
    public UIWidget? m_TxtName;
    public Sprite m_CoinSprite;
    public Sprite m_VCashSprite;
    public LocaleString m_CoinsText = new("[review]Coins");
    public LocaleString m_VCashText = new("[review]Cash");

    public void Setup(AchievementRewardData card)
    {
        pData = null;
        if (m_Icon != null)
            m_Icon.pVisible = false;
        if (m_Mask != null)
            m_Mask.Enabled = false;
        // An ITEM card without item data matches neither branch, so its icon stays hidden.
        if (card._Type is RewardCategory.COINS or RewardCategory.VCASH)
            ShowMoney(card);
        else if (card._Type == RewardCategory.ITEM && card._ItemData?.Item is { } item)
            ShowItem(item);
        if (m_Mask != null)
            m_Mask.Enabled = true;
    }

    private void ShowMoney(AchievementRewardData card)
    {
        pData = card;
        var isCoins = card._Type == RewardCategory.COINS;
        if (m_Icon != null)
        {
            // Drops the picture of an earlier item, which would otherwise share the icon with the
            // sprite.
            m_Icon.pTexture = null;
            m_Icon.pTextureColor = new Color(1, 1, 1, 0);
            m_Icon.pSprite = isCoins ? m_CoinSprite : m_VCashSprite;
            m_Icon.pColor = Color.White;
            m_Icon.pVisible = true;
        }
        if (m_TxtName != null)
        {
            m_TxtName.pText = $"{card._Quantity} {(isCoins ? m_CoinsText : m_VCashText).GetLocalizedString()}";
            m_TxtName.pVisible = true;
        }
    }

    private void ShowItem(ItemData item)
    {
        if (m_Icon != null)
        {
            // Alpha 0 hides a coin or gem sprite left from an earlier card; the picture is loaded
            // into the texture layer.
            m_Icon.pColor = new Color(1, 1, 1, 0);
            m_Icon.pTextureColor = Color.White;
            m_Icon.pVisible = true;
            new TrophyPicture(item.IconName ?? "") { pWidget = m_Icon }.LoadResource();
        }
        if (m_TxtName != null)
        {
            m_TxtName.pText = item.ItemName ?? "";
            m_TxtName.pVisible = true;
        }
    }
}
