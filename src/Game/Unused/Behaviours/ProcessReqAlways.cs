namespace Ironvale.Game;

/// <summary>Passes for every card.</summary>
/// <remarks>Unused: no process list has a requirement.</remarks>
public sealed class ProcessReqAlways : ProcessRequirement;
