namespace Ironvale.Game;

/// <summary>The walls between tank traps.</summary>
public static class TTNetwork
{
    /// <summary>As it is stored: the building ids at both ends of each wall.</summary>
    public class NetworkState
    {
        public int[] n1 = [];
        public int[] n2 = [];
    }
}
