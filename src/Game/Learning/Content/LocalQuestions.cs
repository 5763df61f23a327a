namespace DEZidaz;

using System.Text.Json;

/// <summary>Loader for question sets stored beside the content, as "RS_DATA/" + game + ".json".</summary>
internal static class LocalQuestions
{
    /// <summary>Loads the questions of a game and passes them to the handler as the web service would.</summary>
    public static void Load(string? gameID, ServiceEventHandler? callback) =>
        ResourceManager.Load(
            $"RS_DATA/{gameID}.json",
            Loaded<string>.Then(text =>
            {
                var questions = Read(text);
                callback?.Invoke(
                    ContentService.GET_USER_QUESTION,
                    questions == null ? ServiceEvent.ERROR : ServiceEvent.COMPLETE,
                    questions == null ? 0 : 1,
                    questions,
                    callback
                );
            }),
            ResourceType.TEXT_ASSET
        );

    private static UserQuestionResponse? Read(string? text)
    {
        try
        {
            return text == null ? null : JsonRecords.Read(text, typeof(UserQuestionResponse)) as UserQuestionResponse;
        }
        catch (JsonException e)
        {
            Log.Error($"A question set can't be read: {e.Message}");
            return null;
        }
    }
}
