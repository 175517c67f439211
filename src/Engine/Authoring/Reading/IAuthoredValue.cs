namespace Ironvale.Engine;

/// <summary>A class with a form of its own in content files, such as a number or a list in place of a record.</summary>
public interface IAuthoredValue
{
    void Read(ContentNode value);
}
