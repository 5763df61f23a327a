namespace DEZidaz.Pet;

/// <summary>Another look for a whole pet, worn like a hat: materials, and maybe meshes, for each age.</summary>
public class PetSkin : Component
{
    public Material[] _Materials;

    /// <summary>For coarser models, which have "LOD" in their names.</summary>
    public Material[] _LODMaterials;
    public Material[] _BabyMaterials;
    public Material[] _TitanMaterials;
    public Material[] _TitanLODMaterials;
    public Mesh? _Mesh;
    public Mesh? _BabyMesh;

    /// <summary>Parts of the names of what may change.</summary>
    public string[] _RenderersToChange;
    public ParticleData[] _Particles;
    public ParticleData[] _LODParticles;
    public ParticleData[] _BabyParticles;
    public ParticleData[] _TitanParticles;
    public ParticleData[] _TitanLODParticles;
    public WeaponData _Weapon = new();

    public bool IsRendererAllowedToChange(string inRendererName) =>
        Array.Exists(_RenderersToChange, part => inRendererName.Contains(part, StringComparison.Ordinal));

    /// <summary>Titans and babies have their own.</summary>
    public (Material[] Near, Material[] Far, Mesh? Mesh) GetLook(RaisedPetStage inStage) =>
        inStage switch
        {
            RaisedPetStage.TITAN => (_TitanMaterials, _TitanLODMaterials, _Mesh),
            RaisedPetStage.BABY => (_BabyMaterials, _BabyMaterials, _BabyMesh),
            _ => (_Materials, _LODMaterials, _Mesh),
        };

    [SceneRecord]
    public class ParticleData
    {
        public SceneObject? _ParticleObject;
        public string _BoneName = "";
        public Vector3 _PositionOffset;
        public Vector3 _RotationOffset;
    }

    [SceneRecord]
    public class WeaponData
    {
        public string name = "";
    }
}
