namespace ZVQMiniGames.Sequence.ChompelSpelling;

/// <summary>What a word is made of.</summary>
public enum GameAssetType
{
    Text = 0,
    Image = 1,
}
