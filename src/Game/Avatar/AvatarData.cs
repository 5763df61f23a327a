namespace DEZidaz;

/// <summary>How the child's figure looks: the record that came with the profile is kept as it is.</summary>
public class AvatarData
{
    static AvatarData() => Stage.Resetting += Reset;

    public static InstanceInfo? pInstanceInfo { get; private set; }

    public static void Init(AvatarData inData, string inCountryURL, string inMoodURL) => pInstanceInfo = new InstanceInfo(inData);

    public static void Reset() => pInstanceInfo = null;

    public class InstanceInfo(AvatarData data)
    {
        public AvatarData mInstance = data;

        /// <summary>A figure doesn't show its rank.</summary>
        public void LoadRank(string? inURL) { }
    }
}
