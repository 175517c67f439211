using System.Globalization;

namespace Ironvale.Messages;

/// <summary>One wall per index in both lists. The first end owns the wall; the other lies north or east of it.</summary>
public class NetworkState
{
    public Node[] n1 = [];
    public Node[] n2 = [];

    public class Node
    {
        public float x;
        public float z;

        public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"({x},{z})");
    }
}
