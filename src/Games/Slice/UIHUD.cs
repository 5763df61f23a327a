namespace ZVQMiniGames.EduNinja;

using DEZidaz.Tween;

/// <summary>Slice HUD: the lives as hearts, and the progress of the question.</summary>
public class UIHUD : UIGameHUD
{
    private const float Lost = .25f;

    public UIWidget[] m_LivesMenu;
    public Image _Progress;

    /// <summary>Shows the progress of the question, from 0 to 1.</summary>
    public void ShowProgress(float done) => _Progress.FillAmount = done;

    public void SetupLives(int total, int lives)
    {
        for (var i = 0; i < m_LivesMenu.Length; i++)
        {
            m_LivesMenu[i].pVisible = i < total;
            m_LivesMenu[i].pAlpha = i < lives ? 1 : Lost;
        }
    }

    /// <summary>Dims the heart of a lost life.</summary>
    public void ReduceLife(int life)
    {
        if (life < 0 || life >= m_LivesMenu.Length)
            return;
        m_LivesMenu[life].pAlpha = Lost;
        Tween.ScaleTo(
            m_LivesMenu[life].Owner,
            new Vector2(1.5f),
            Vector2.One,
            new TweenParam(.5f, EaseType.EaseOutBack)
        );
    }
}
