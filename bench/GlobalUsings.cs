global using Callback = System.Action;
