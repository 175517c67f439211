/*
 * Equal state, element and free-deployment flag mean the same cached mesh, as keys compare by
 * value.
 */
namespace Ironvale.Game;

/// <summary>Identifies one cached overlay mesh.</summary>
public readonly record struct DeployMeshKey(DeployableState DeployState, MovementElement Element, bool FreeDeploy)
{
    /// <summary>
    /// The first part is even, so the flag has the lowest bit to itself.
    /// </summary>
    public override int GetHashCode() => ((int)DeployState * 1000 + (int)Element * 100) | (FreeDeploy ? 1 : 0);
}
