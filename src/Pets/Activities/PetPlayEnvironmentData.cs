namespace DEZidaz.Pet;

using System.Text.Json.Serialization;

/// <summary>A place to play with a pet, as listed in the JSON file.</summary>
public class PetPlayEnvironmentData
{
    /// <summary>Configuration key of the place's scene.</summary>
    [JsonPropertyName("SceneName")]
    public string _SceneName = "";

    [JsonPropertyName("IconURL")]
    public string _IconURL = "";

    [JsonPropertyName("VO")]
    public string _VO = "";

    [JsonPropertyName("Description")]
    public string _Description = "";
}
