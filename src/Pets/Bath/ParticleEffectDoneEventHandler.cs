namespace DEZidaz.Pet.Activity;

/// <summary>Callback for the end of a timed particle effect.</summary>
public delegate void ParticleEffectDoneEventHandler();
