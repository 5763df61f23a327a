/*
 * Matches the answers in the child's profile with the configured entries when the object starts,
 * and loads a picture or a model for each match. Start picks the matches, Fetch looks up the
 * addresses in the quiz settings, and Paint or PlaceModels runs once the asset has arrived.
 * Without a profile or a match nothing is shown.
 */
namespace DEZidaz;

/// <summary>Shows the child's answers from the quiz in the world: as a picture on surfaces, or as models at markers.</summary>
public class QuizObject : Component
{
    public ObjectData[] _ObjectData;
    public QuizDataConfig _QuizDataConfig;

    /// <summary>
    /// Answers are read here alone, so one that is given later doesn't appear on this object.
    /// </summary>
    protected override void Start()
    {
        base.Start();
        foreach (var entry in _ObjectData)
        foreach (var answer in UserProfile.pProfileData?.AnswerData?.Answers ?? [])
            if (
                answer.QuestionID == entry._QuestionID
                && (entry._AnswerID.Count == 0 || entry._AnswerID.Contains(answer.AnswerID))
            )
                Fetch(entry, answer.AnswerID);
    }

    /// <summary>
    /// An entry with both renderers and markers gets both the picture and the model. An answer that
    /// the settings don't list loads nothing.
    /// </summary>
    private void Fetch(ObjectData entry, int answer)
    {
        foreach (var data in _QuizDataConfig._AnswerData.Where(data => data._ID == answer))
        {
            if (entry._Renderers.Count > 0)
                Fetch<Texture>(data._ImageURL, picture =>
                    entry._Renderers.ForEach(renderer => Paint(renderer, entry, picture))
                );
            if (entry._Marker.Length > 0)
                Fetch<Template>(data._TemplateURL, model => PlaceModels(entry, model));
        }
    }

    private void Fetch<T>(string address, Action<T> show)
        where T : Asset
    {
        ResourceManager.LoadAssetFromBundle(address, Loaded<T>.Then(this, Show), typeof(T));

        void Show(T? asset)
        {
            if (asset == null)
                Log.Error("Error Loading : " + address);
            else
                show(asset);
        }
    }

    private static void PlaceModels(ObjectData entry, Template template)
    {
        foreach (var marker in entry._Marker)
        {
            var copy = template.Copy();
            // An empty marker slot still yields a copy, which stays where the template puts it.
            if (marker != null)
            {
                copy.Transform.Position = marker.Position;
                copy.Transform.Rotation = marker.Rotation;
                // Scales multiply, so a model of scale 2 at a marker of scale .5 ends up at 1.
                copy.Transform.LocalScale *= marker.LocalScale;
            }
        }
    }

    private static void Paint(Renderer renderer, ObjectData entry, Texture texture)
    {
        // The index must lie below the number of materials: with one material, 0 passes and 1 is
        // logged.
        if (renderer == null || renderer.Materials.Length <= entry._MaterialIndex)
            Log.Error("Material not found");
        else if (!renderer.Materials[entry._MaterialIndex].Has(entry._TextureName))
            Log.Error("Material Property Not Found");
        else
            renderer.Materials[entry._MaterialIndex].Set(entry._TextureName, texture);
    }

    /// <summary>Answers to a question, and where to show them.</summary>
    [SceneRecord]
    public class ObjectData
    {
        public int _QuestionID;

        /// <summary>Answers that are shown; if there are none, any answer is.</summary>
        public List<int> _AnswerID = [];
        public List<Renderer> _Renderers = [];
        public int _MaterialIndex;
        public string _TextureName = "_MainTex";
        public Transform[] _Marker = [];
    }
}
