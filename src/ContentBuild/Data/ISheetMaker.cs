namespace Ironvale.ContentBuild.Data;

/// <summary>Generates some of the game's sheets from the small tables that designers edit.</summary>
internal interface ISheetMaker
{
    void Make(DesignFolder design, SheetSet sheets);
}
