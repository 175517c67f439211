namespace Ironvale.Rules;

/// <summary>A shortcut that leads the player to where something is done.</summary>
[Sheet("GoToData")]
public sealed class GoToData : IDataDictItem<string>
{
    public string ID = "";
    public GoToChunkType ChunkType;
    public string Arg1 = "";
    public string Arg2 = "";
    public string Arg3 = "";

    public string GetID() => ID;

    public override string ToString() => ID;
}
