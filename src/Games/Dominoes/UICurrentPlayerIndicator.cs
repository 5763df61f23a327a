namespace ZVQMiniGames.Dominoes;

using DEZidaz.Avatar;

/// <summary>Shows whose turn it is, by the player's figure and a text.</summary>
public class UICurrentPlayerIndicator : UI
{
    public UIWidget? m_CurrentPlayerTurn;
    public DominoesController m_DominoesController;

    /// <summary>Index of the player who is shown; -1 before the first turn.</summary>
    private int mCurrentPlayer = -1;

    protected override void Update()
    {
        base.Update();
        // Switch as soon as the change of turn is announced.
        var current = m_DominoesController.pGoToToNextPlayer
            ? m_DominoesController.pNextPlayer
            : m_DominoesController.pCurrentPlayer;
        if (current == mCurrentPlayer)
            return;
        if (mCurrentPlayer >= 0)
            m_DominoesController.pPlayers[mCurrentPlayer].SetOffScreenPosition();
        mCurrentPlayer = current;
        var player = m_DominoesController.pPlayers[current];
        if (player.m_Object == null && !player.m_IsAI)
            Borrow(player);
        player.SetOnScreenPosition();
        if (m_CurrentPlayerTurn != null)
            m_CurrentPlayerTurn.pText = player.m_DisplayMessage;
    }

    /// <summary>Restores the child's avatar, which the next scene uses as well.</summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        AvAvatar.SetScale(Vector3.One);
        AvAvatar.SetOnlyAvatarActive(false);
        AvAvatar.pState = AvatarState.IDLE;
    }

    /// <summary>Uses the child's avatar as the player's figure. It stands still during the game.</summary>
    private static void Borrow(Player player)
    {
        player.m_Object = AvAvatar.pObject;
        // The village leaves the avatar hidden. Inactive, it would miss the change of state and fall.
        if (player.m_Object != null)
            player.m_Object.Active = true;
        AvAvatar.pState = AvatarState.NONE;
    }
}
