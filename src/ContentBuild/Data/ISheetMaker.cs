namespace Ironvale.ContentBuild.Data;

/// <summary>Grows some of the game's sheets out of the small tables that designers edit.</summary>
internal interface ISheetMaker
{
    void Make(DesignFolder design, SheetSet sheets);
}
