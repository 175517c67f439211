/*
 * Passes sheets through from the real source, except the one for StartingBuildings, which it
 * answers with its own list.
 */
namespace Ironvale.Tests;

/// <summary>The real design data, but new players start with the buildings under test.</summary>
internal sealed class OtherBase(ISheetSource real, params (string Building, float X, float Z)[] buildings) : ISheetSource
{
    private static readonly string s_Sheet = Rules.Sheets.NamesOf(typeof(StartingBuildings)).Single();

    /// <summary>
    /// The index keeps IDs distinct if a building is listed twice, as in "BDef_TankTrap01 3" and
    /// "BDef_TankTrap01 4".
    /// </summary>
    private readonly byte[] m_Buildings = Nrbf.Write(
        buildings.Select(
            static (start, index) =>
                new StartingBuildings { m_ID = $"{start.Building} {index}", BuildingID = NameId.Of(start.Building), X = start.X, Z = start.Z }).ToList());

    public byte[]? Read(string sheetName) => sheetName == s_Sheet ? m_Buildings : real.Read(sheetName);
}
