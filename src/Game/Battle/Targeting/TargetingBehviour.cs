namespace Ironvale.Game;

/// <summary>Targeting of a unit that fights. A soldier spawned as a defender has it replaced by the defenders' own.</summary>
public class TargetingBehviour : BaseTargetingBehaviour;
