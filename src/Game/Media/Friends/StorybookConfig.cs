namespace DEZidaz;

/// <summary>Settings of the friends' bookshelf: its books in order.</summary>
public class StorybookConfig : SettingsAsset
{
    private StorybookData[] m_StorybooksData;

    public StorybookData[] pStorybooksData => m_StorybooksData;
}
