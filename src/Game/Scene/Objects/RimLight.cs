namespace DEZidaz;

/// <summary>Rim-light effect: replaces the shaders of renderers, and restores them afterward.</summary>
public sealed class RimLight
{
    private readonly List<(Renderer Renderer, int Index, Shader Shader)> mReplaced = [];

    public bool pIsOn { get; private set; }

    /// <summary>Switches the effect on. Color and power come from the source material; without one, nothing lights up.</summary>
    public void Show(IEnumerable<Renderer> renderers, string shaderName, Material? source)
    {
        if (pIsOn || source == null || Shader.Find(shaderName) is not { } shader)
            return;
        pIsOn = true;
        mReplaced.Clear();
        foreach (var renderer in renderers)
        {
            if (renderer == null)
                continue;
            var materials = renderer.Materials;
            for (var i = 0; i < materials.Length; i++)
            {
                if (materials[i] == null)
                    continue;
                mReplaced.Add((renderer, i, materials[i].Shader));
                materials[i].Shader = shader;
                if (source.Has("_RimColor"))
                    materials[i].Set("_RimColor", source.GetColor("_RimColor"));
                if (source.Has("_RimPower"))
                    materials[i].Set("_RimPower", source.GetFloat("_RimPower"));
            }
        }
    }

    public void Hide()
    {
        if (!pIsOn)
            return;
        pIsOn = false;
        foreach (var (renderer, index, shader) in mReplaced)
            if (renderer != null && index < renderer.Materials.Length && renderer.Materials[index] != null)
                renderer.Materials[index].Shader = shader;
        mReplaced.Clear();
    }
}
