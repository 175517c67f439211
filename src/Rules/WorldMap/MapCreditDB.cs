namespace Ironvale.Rules;

/// <summary>Income of the credit boat by the number of controlled areas.</summary>
public sealed class MapCreditDB : DataList<MapCreditData>
{
    public MapCreditData? GetForAreas(int areas) => Get(Math.Clamp(areas, 0, Math.Max(0, Count - 1)));
}
