namespace ZVQMiniGames.Dominoes;

using DEZidaz.Avatar;

/// <summary>Shows whose turn it is: by the player's figure, and in writing.</summary>
public class UICurrentPlayerIndicator : UI
{
    public UIWidget? m_CurrentPlayerTurn;
    public DominoesController m_DominoesController;

    /// <summary>Index of the player who is shown; -1 before the first turn.</summary>
    private int mCurrentPlayer = -1;

    protected override void Update()
    {
        base.Update();
        // Also while the change of turn is still told.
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

    /// <summary>The child's figure goes on to the next scene as it came.</summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        AvAvatar.SetScale(Vector3.One);
        AvAvatar.SetOnlyAvatarActive(false);
        AvAvatar.pState = AvatarState.IDLE;
    }

    /// <summary>The child is there with its own figure, which stands still meanwhile.</summary>
    private static void Borrow(Player player)
    {
        player.m_Object = AvAvatar.pObject;
        // Hidden, as the village leaves it, it wouldn't hear that it has to stand still, and would fall.
        if (player.m_Object != null)
            player.m_Object.Active = true;
        AvAvatar.pState = AvatarState.NONE;
    }
}
