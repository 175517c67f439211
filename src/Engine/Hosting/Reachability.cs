namespace Ironvale.Engine;

/// <summary>What kind of network the machine has.</summary>
public enum Reachability
{
    None,
    LocalNetwork,
}
