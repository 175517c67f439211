/*
 * Registers a height with HeightManager for the land tiles under its object, once, and keeps the
 * handles so that destroying the object clears them again. WhenStarted and InitializeMSG both lead
 * to RaiseTiles, and whichever runs first does the work.
 */
using static Ironvale.Game.TileManager;

namespace Ironvale.Game;

/// <summary>Raises the land tiles in a rectangle under its object. The object's own height counts twice, so keep it at 0.</summary>
public sealed class GroundHeightBehaviour : Behaviour
{
    public float m_Width = 1;
    public float m_Length = 1;
    public float m_Height = .5f;

    private readonly List<HeightManager.Handle> m_Tiles = [];
    private bool m_Initialized;

    protected override void WhenStarted() => RaiseTiles();

    protected override void WhenDestroyed() => m_Tiles.ForEach(HeightManager.ClearTileHeight);

    private void InitializeMSG() => RaiseTiles();

    private void RaiseTiles()
    {
        // A second pass would register another height on each tile and use up its limited slots.
        if (m_Initialized)
            return;
        m_Initialized = true;
        Vector2 extents = BraskUtil.GridDimensionsToWorld(new Vector2(m_Width, m_Length), Transform.Rotation);
        Vector2 center = Util.Vector3To2(Transform.Position), far = center + extents / 2;
        int columns = Maths.Round(extents.X), rows = Maths.Round(extents.Y);
        // The loops cover more than the rectangle, and the test inside trims them. With a centre
        // at 5 and an extent of 2, far is 6 and columns 4 to 8 are tried, but only positions
        // within 1 of the centre pass.
        for (int i = -columns; i <= columns; i++)
        {
            for (int j = -rows; j <= rows; j++)
            {
                var tile = new Tile(Maths.Round(far.X) + i, Maths.Round(far.Y) + j);
                if (Vector2.LessThanOrEqualAll(Vector2.Abs(tile.GetPosition2() - center), extents / 2) && Shore.IsTileLand(tile))
                    m_Tiles.Add(HeightManager.SetTileHeight(tile, m_Height + Transform.Position.Y, Transform));
            }
        }
    }
}
