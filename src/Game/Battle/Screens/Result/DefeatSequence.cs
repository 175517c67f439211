namespace Ironvale.Game.UI;

/// <summary>The figures of a lost battle.</summary>
public sealed class DefeatSequence : BattleStatsPanel;
