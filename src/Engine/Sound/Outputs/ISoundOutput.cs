namespace Ironvale.Engine;

/// <summary>Consumes the mixer's output in real time.</summary>
internal interface ISoundOutput : IDisposable
{
    /// <summary>Called once per frame; the output must be silent while the window is minimised.</summary>
    void Advance(float seconds, bool away);
}
