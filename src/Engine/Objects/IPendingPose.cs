namespace Ironvale.Engine;

/// <summary>Sets the local values of a transform once something accesses them.</summary>
internal interface IPendingPose
{
    void Apply();
}
