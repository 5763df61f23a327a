namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>Whether a word is shown as text or as pictures.</summary>
public enum GameAssetType
{
    Text = 0,
    Image = 1,
}
