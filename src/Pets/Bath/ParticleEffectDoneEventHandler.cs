namespace DEZidaz.Pet.Activity;

/// <summary>Hears that an effect has had its time.</summary>
public delegate void ParticleEffectDoneEventHandler();
