namespace Ironvale.Game;

/// <summary>An opportunity with the node that it leads to.</summary>
public sealed record ActSequenceRT(Act.NodeSequence Sequence, ActNodeRT Node);
