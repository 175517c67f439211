namespace Ironvale.Game;

/// <summary>Passes for every card.</summary>
public sealed class ProcessReqAlways : ProcessRequirement;
