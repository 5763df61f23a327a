namespace DEZidaz.Pet.Activity;

/// <summary>The foam of one type of soap: grows while the sponge rubs, and dissolves under the shower.</summary>
public class Bubble3D : Component
{
    public ParticleInfo[] m_ParticlesInfo;

    /// <summary>Foam meshes that grow one after another.</summary>
    public Transform[] _Heaps;

    [NotInScene]
    public float mEmissionRate;

    [NotInScene]
    public float mValue;

    private Vector3[]? mSizes;

    /// <summary>From 0 to 1.</summary>
    public float pPercentageCovered => mValue;

    public void BubbleSetup(float inRate)
    {
        mEmissionRate = inRate;
        DoReset();
    }

    public void DoReset()
    {
        mValue = 0;
        Show(0);
    }

    /// <summary>Adds foam for one tick of rubbing.</summary>
    public void Stamp()
    {
        mValue = Maths.MoveTowards(mValue, 1, Clock.Delta * mEmissionRate);
        Show(mValue);
    }

    /// <summary>Shows the foam while it is washed off, from 0 (all of it) to 1 (none).</summary>
    public void WashOut(float inValue) => Show(mValue * (1 - inValue));

    public void SetEmissionRate(Particles? inEffect, float inRate)
    {
        if (inEffect != null && inEffect.OwnEffect is var effect && effect != null)
            effect.Rate = inRate;
    }

    private void Show(float value)
    {
        foreach (var info in m_ParticlesInfo)
            SetEmissionRate(info.pPrtBubble, info.pMaxEmissionRateOverTime * value);
        mSizes ??= Array.ConvertAll(_Heaps, heap => heap.LocalScale);
        for (var i = 0; i < _Heaps.Length; i++)
        {
            // The last heap, on the head, is complete when there is enough foam for the shower: a white head tells the
            // child to turn it on.
            var size = Math.Clamp(value * Overlap - i / (float)_Heaps.Length * (Overlap * Soaped - 1), 0, 1);
            _Heaps[i].Owner.Active = size > 0;
            _Heaps[i].LocalScale = mSizes[i] * Math.Max(size, .001f);
        }
    }

    private const float Overlap = 10;
    private const float Soaped = .4f;
}
