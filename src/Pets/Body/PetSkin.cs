namespace DEZidaz.Pet;

/// <summary>Skin for a whole pet, worn like an accessory: materials and optionally meshes for each age.</summary>
public class PetSkin : Component
{
    public Material[] _Materials;

    /// <summary>For low-detail renderers, which have "LOD" in their names.</summary>
    public Material[] _LODMaterials;
    public Material[] _BabyMaterials;
    public Material[] _TitanMaterials;
    public Material[] _TitanLODMaterials;
    public Mesh? _Mesh;
    public Mesh? _BabyMesh;

    /// <summary>Name fragments of the renderers that the skin applies to.</summary>
    public string[] _RenderersToChange;
    public ParticleData[] _Particles;
    public ParticleData[] _LODParticles;
    public ParticleData[] _BabyParticles;
    public ParticleData[] _TitanParticles;
    public ParticleData[] _TitanLODParticles;
    public WeaponData _Weapon = new();

    public bool IsRendererAllowedToChange(string inRendererName) =>
        Array.Exists(_RenderersToChange, part => inRendererName.Contains(part, StringComparison.Ordinal));

    /// <summary>Returns the materials and mesh for an age; titans and babies have their own.</summary>
    public (Material[] Near, Material[] Far, Mesh? Mesh) GetLook(RaisedPetStage inStage) =>
        inStage switch
        {
            RaisedPetStage.TITAN => (_TitanMaterials, _TitanLODMaterials, _Mesh),
            RaisedPetStage.BABY => (_BabyMaterials, _BabyMaterials, _BabyMesh),
            _ => (_Materials, _LODMaterials, _Mesh),
        };

    /// <summary>Particle effect attached to a bone.</summary>
    [SceneRecord]
    public class ParticleData
    {
        public SceneObject? _ParticleObject;
        public string _BoneName = "";
        public Vector3 _PositionOffset;
        public Vector3 _RotationOffset;
    }

    /// <summary>Weapon settings; unused.</summary>
    [SceneRecord]
    public class WeaponData
    {
        public string name = "";
    }
}
