/*
 * Draws line frames anew each frame, all in m_Color at m_Height. Two fixed frames need no data and
 * come first; the store places follow only when the tables can be read. DrawStore picks the
 * resource buildings, DrawBuilding turns a centre into edges, and DrawFrame draws the lines.
 */
namespace Ironvale.Game.Developer;

/// <summary>Outlines the base's zones on land and at sea, and the places of the stores that come with them.</summary>
public sealed class DebugPlayerBaseZones : Behaviour
{
    public Color m_Color = Color.White;
    public float m_Height = .25f;

    public void DrawBuilding(Vector2 position, BuildingData building)
    {
        // The position is the centre: a 3 by 4 building at (10, 5) spans 8.5 to 11.5 and 3 to 7.
        Vector2 half = new Vector2(building.GetGridWidth(), building.GetGridDepth()) / 2;
        DrawFrame(position.X - half.X, position.X + half.X, position.Y - half.Y, position.Y + half.Y);
    }

    protected override void EachFrame()
    {
        DrawFrame(18, -12, 27, 16, 1, -22);
        DrawFrame(-14, -27, 19, 7, -9, -29);
        if (!DBManager.IsDataAvailable)
            return;
        foreach (BaseAreaBuildingUnlocks area in DBManager.Tables.BuildingUnlocks.GetValues())
        {
            DrawStore(area.m_BuildingUnlockID, area.m_Building1Xpos, area.m_Building1Zpos);
            DrawStore(area.m_Building2UnlockID, area.m_Building2Xpos, area.m_Building2Zpos);
        }

        foreach (StartingBuildings start in StartingBuildingsDB.GetValues())
            DrawStore(start.BuildingID, start.X, start.Z);
    }

    private void DrawStore(int id, float x, float z)
    {
        // An id without a building, or with one of another role, draws nothing.
        if (BuildingDB.Get(id) is { m_Role: BuildingRole.Resource } building)
            DrawBuilding(new Vector2(x, z), building);
    }

    /// <summary>
    /// The sides run from the first cross line to the last, so the outermost must stand at the
    /// ends, and at least one is needed.
    /// </summary>
    private void DrawFrame(float left, float right, params ReadOnlySpan<float> crossLines)
    {
        foreach (float z in crossLines)
            Core.DebugUtil.DrawLine2(new Vector2(left, z), new Vector2(right, z), m_Height, m_Color);
        foreach (float x in (ReadOnlySpan<float>)[left, right])
            Core.DebugUtil.DrawLine2(new Vector2(x, crossLines[0]), new Vector2(x, crossLines[^1]), m_Height, m_Color);
    }
}
