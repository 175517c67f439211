namespace Ironvale.Game.Core.UI;

/// <summary>Sorts siblings so that near ones are drawn over far ones.</summary>
/// <remarks>Unused: anchored elements use Ironvale.Game.UI.WorldUIManager.</remarks>
internal static class DepthSorting
{
    /// <summary>Moves at most one child: the first that comes after a nearer one.</summary>
    /// <returns>False if the children are already sorted.</returns>
    public static bool Sort(Transform parent, Func<Transform, float> depth)
    {
        for (int i = 1; i < parent.ChildCount; i++)
        {
            float own = depth(parent.Child(i));
            int place = i;
            while (place > 0 && own > depth(parent.Child(place - 1)))
                place--;
            if (place == i)
                continue;
            parent.Child(i).SiblingIndex = place;
            return true;
        }

        return false;
    }
}
