namespace Ironvale.Engine;

/// <summary>Takes the mixed sound at the pace of real time.</summary>
internal interface ISoundOutput : IDisposable
{
    /// <summary>Called once a frame; while the player is away nothing may be heard.</summary>
    void Advance(float seconds, bool away);
}
