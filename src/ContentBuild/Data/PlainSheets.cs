namespace Ironvale.ContentBuild.Data;

/// <summary>Copies the tables that designers write out in full, using their sheets' names and columns.</summary>
internal sealed class PlainSheets : ISheetMaker
{
    public void Make(DesignFolder design, SheetSet sheets)
    {
        foreach ((string name, Type row) in Sheets.All)
        {
            if (!design.Has(name))
                continue;

            var columns = new SheetColumns(row);
            foreach (DesignRow cells in design[name])
                sheets[name].Add(columns.Read(cells));
        }
    }
}
