namespace Ironvale.Game;

/// <summary>Runs the particles on and below its object at real speed during slow motion; they still stop in a pause.</summary>
public sealed class FXRealTime : Behaviour
{
    private ParticleSystem? m_System;

    protected override void WhenCreated() => m_System = Get<ParticleSystem>();

    protected override void EachFrame() => m_System?.Advance(TimeScaleManager.GetRealDeltaTime(), children: true, restart: m_System.Playing);
}
