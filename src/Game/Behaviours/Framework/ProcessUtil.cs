namespace Ironvale.Game;

/// <summary>Makes the id under which a unit's behaviour is recorded.</summary>
public static class ProcessUtil
{
    public static int GenerateID(int unitInstID, int processIndex) => (processIndex << 16) | (unitInstID & 0xFFFF);
}
