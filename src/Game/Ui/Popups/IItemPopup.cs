namespace Quorvane.Ui;

/// <summary>A popup that can tell about an item of one kind without offering to do anything with it.</summary>
public interface IItemPopup<T> where T : ItemBase
{
    void SetDataReadOnly(T item);
}
