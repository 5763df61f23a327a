namespace DEZidaz;

using System.Runtime.CompilerServices;

/// <summary>
/// Rim-light effect: replaces the shaders of renderers, and restores them afterward. If two of them light up the same object, such as a
/// flashing door under a finger, it stays lit until both are off.
/// </summary>
public sealed class RimLight
{
    private static readonly ConditionalWeakTable<Material, Lit> AllLit = [];

    private readonly List<Material> mMaterials = [];

    public bool pIsOn { get; private set; }

    /// <summary>Switches the effect on. Color and power come from the source material; without one, nothing lights up.</summary>
    public void Show(IEnumerable<Renderer> renderers, string shaderName, Material? source)
    {
        if (pIsOn || source == null || Shader.Find(shaderName) is not { } shader)
            return;
        pIsOn = true;
        foreach (var renderer in renderers)
        {
            if (renderer == null)
                continue;
            foreach (var material in renderer.Materials)
            {
                if (material == null)
                    continue;
                mMaterials.Add(material);
                AllLit.GetValue(material, one => new Lit(one.Shader)).Lights++;
                material.Shader = shader;
                if (source.Has("_RimColor"))
                    material.Set("_RimColor", source.GetColor("_RimColor"));
                if (source.Has("_RimPower"))
                    material.Set("_RimPower", source.GetFloat("_RimPower"));
            }
        }
    }

    public void Hide()
    {
        if (!pIsOn)
            return;
        pIsOn = false;
        foreach (var material in mMaterials)
        {
            if (!AllLit.TryGetValue(material, out var lit) || --lit.Lights > 0)
                continue;
            material.Shader = lit.Plain;
            AllLit.Remove(material);
        }
        mMaterials.Clear();
    }

    /// <summary>Number of lights on a material, and the shader that it has without them.</summary>
    private sealed class Lit(Shader plain)
    {
        public int Lights;

        public Shader Plain => plain;
    }
}
